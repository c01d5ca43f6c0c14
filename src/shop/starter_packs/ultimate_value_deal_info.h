#pragma once

#include "shop/starter_packs/starter_pack_info.h"

namespace quarrytide {

// A deal for a player who was offered the larger pack and has no payment on record. It may come back.
class UltimateValueDealInfo final : public StarterPackInfo {
public:
    static constexpr auto SaleId = "UltimateValueDeal";
    static constexpr int64_t TIME_BETWEEN_SALES = 604'800'000; // Seven days.
    static constexpr int64_t TIME_SINCE_STARTED_PLAYING = 432'000'000; // Five days.

    UltimateValueDealInfo();
    bool isStartConditionFullFilled() override;
    std::optional<SaleLimit> saleLimits() const override;
};

}
