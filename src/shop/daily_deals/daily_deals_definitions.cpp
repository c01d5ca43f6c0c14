/*
 * Turns the player's category and the current day into one product. The category picks a cycle of
 * deals, and deals whose price PaymentsManager finds too cheap for this player are dropped. The
 * day then indexes what is left, and the chosen product becomes a SingularDailyDeal.
 */
#include "shop/daily_deals/daily_deals_definitions.h"

#include "economy/records/full_price_list.h"
#include "shop/daily_deals/singular_daily_deal.h"
#include "shop/payments/payments_manager.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
// There are three deals in each of seven price groups. Both count from 1.
struct DealNumber {
    int group, index;

    PaymentProductId product() const
    {
        // Group 3 with index 1 gives the price point "p10" and the id "daily_deal_3_1".
        constexpr const char* pricePoints[] = {"p2", "p5", "p10", "p20", "p50", "p70", "p100"};
        return {pricePoints[group - 1], fmt::format("daily_deal_{}_{}", group, index)};
    }
};

// The cycle of each PlayerCategory, in the order of the enumeration.
const std::vector<DealNumber> dealCycles[] = {
    {{2, 3}, {1, 1}, {3, 3}, {2, 1}, {1, 2}, {2, 2}, {3, 1}, {1, 3}},
    {{2, 1}, {4, 2}, {3, 1}, {2, 3}, {3, 2}, {4, 1}, {3, 3}, {2, 2}},
    {{4, 2}, {3, 1}, {4, 3}, {3, 2}, {5, 2}, {4, 1}, {3, 3}, {5, 1}},
    {{4, 2}, {5, 1}, {4, 3}, {6, 1}, {5, 2}, {4, 1}, {5, 3}, {6, 2}},
    {{7, 1}, {5, 3}, {6, 3}, {5, 2}, {6, 1}, {5, 1}, {6, 2}},
    {{6, 1}, {7, 3}, {6, 3}, {7, 1}, {6, 1}, {7, 3}, {6, 2}},
};
}

Own<SingularDailyDeal> DailyDealsDefinitions::getDeal()
{
    std::vector<PaymentProductId> cycle;
    for (const DealNumber deal : dealCycles[static_cast<size_t>(DailyDealsUtils::getCategory())])
        if (!PaymentsManager::Instance().hasPlayerTooCheapPrice(deal.product().productId))
            cycle.push_back(deal.product());

    // This must run before the day is read, or the first call on a new day would return
    // yesterday's deal.
    DailyDealsUtils::checkDailyDealsStatus();
    const int day = DailyDealsUtils::getCurrentDay();
    if (day < 0 || cycle.empty()) return {};
    // The modulo fits the day to a cycle of any length. With 7 deals, day 7 shows the first again.
    return SingularDailyDeal::createDailyDeal(cycle[static_cast<size_t>(day) % cycle.size()]);
}

}
