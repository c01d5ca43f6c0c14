#pragma once

#include "shop/starter_packs/starter_pack_info.h"

namespace quarrytide {

// The first pack. Each player is offered it once, from level 5 on.
class NewStarterPackSaleInfo final : public StarterPackInfo {
public:
    static constexpr auto SaleId = "NewStarterPack";

    NewStarterPackSaleInfo();
    bool isStartConditionFullFilled() override;
};

}
