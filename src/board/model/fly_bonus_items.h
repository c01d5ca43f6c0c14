#pragma once

#include "board/model/item_drop_quantities.h"
#include "board/model/item_ref.h"
#include "board/model/merge_item_types.h"

namespace quarrytide {

// What a flying bonus can bring, as the catalogue lists it.
struct IFlyBonusItems {
    ItemDropQuantities itemDropQuantities = ItemDropQuantities::minAmount(1);
    int requiredLevel = 0; // The lowest player level at which the bonus appears.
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
    bool getItemByElector = false; // When set, the elector chooses the item and `item` is ignored.
    bool getItemWithCurrentLevel = false; // When set, the elector's candidate of level `electorItemLevel` is taken.
    int electorItemLevel = 0;
};

}
