#pragma once

#include "board/model/item_drop_quantities.h"
#include "board/model/item_ref.h"
#include "board/model/merge_item_types.h"

namespace quarrytide {

// What a flying bonus can bring, as the catalogue lists it.
struct IFlyBonusItems {
    ItemDropQuantities itemDropQuantities = ItemDropQuantities::minAmount(1);
    int requiredLevel = 0; // of the player
    ElectorType producedItemsElector = ElectorType::None;
};

// Free.
struct FlyBonusItem : IFlyBonusItems {
    enum class FlyBonusesIcons { Crops = 0 };
    static constexpr auto ICONS_ID = "fly-bonus";

    FlyBonusesIcons bonusIcon = FlyBonusesIcons::Crops;
};

// For watching a video.
struct FlyRvBonusItem : IFlyBonusItems {
    ItemRef item;
    bool getItemByElector = false; // in place of `item`
    bool getItemWithCurrentLevel = false; // the elector's candidate of `electorItemLevel`
    int electorItemLevel = 0;
};

}
