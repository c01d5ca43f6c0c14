#pragma once

#include "shop/starter_packs/starter_pack_info.h"

namespace quarrytide {

// The larger pack. It follows once, half a day after the player has bought the first one.
class SuperStarterPackSaleInfo final : public StarterPackInfo {
public:
    static constexpr auto SaleId = "SuperStarterPack";
    static constexpr int64_t INTERVAL_AFTER_SIMPLE_STARTER_PACK = 43'200'000;

    SuperStarterPackSaleInfo();
    bool isStartConditionFullFilled() override;
};

}
