/*
 * Reads and changes the daily-deal record of the current player. Changes of the day and of the
 * bought mark both end in saveNewStatus, which queues an action for the backend. The category
 * isn't stored but computed on each call from the payments and the test offset.
 */
#include "shop/daily_deals/daily_deals_utils.h"

#include "backend/player/api_pending_actions.h"
#include "backend/player/merge_api.h"
#include "shop/daily_deals/daily_deals_definitions.h"
#include "shop/payments/payments_manager.h"
#include "shop/records/shop_actions.h"

#include <algorithm>
#include <array>

namespace quarrytide {

namespace {
PerRun<int> testDollarOffset;

Own<PlayerDailyDeals> dealsRecord()
{
    const Own<MergePlayer>& player = MergeApi::Instance().currentPlayer();
    return player ? player->dailyDeals : nullptr;
}

void saveNextDealDay(const Own<PlayerDailyDeals>& record)
{
    int& day = record->currentDailyDealsDay;
    // The day runs from 0 to 7 and then starts again, so 6 becomes 7 and 7 becomes 0.
    day = day >= DailyDealsDefinitions::MAX_DAYS_COUNT ? 0 : day + 1;
    record->offerBought = false;
    DailyDealsUtils::saveNewStatus(record);
}
}

bool DailyDealsUtils::isBought()
{
    const auto record = dealsRecord();
    return record && record->offerBought;
}

int DailyDealsUtils::getCurrentDay()
{
    const auto record = dealsRecord();
    return record ? record->currentDailyDealsDay : -1;
}

PlayerCategory DailyDealsUtils::getCategory()
{
    constexpr std::array thresholds{5, 10, 20, 50, 70}; // Each higher category begins at so many dollars.
    const int total = PaymentsManager::Instance().getTotalCheck() + *testDollarOffset;
    // The index of the first threshold above the total is the category. A total of 4 gives 0,
    // exactly 5 gives 1, and 70 or more gives 5. The thresholds must stay one fewer than the
    // categories.
    return static_cast<PlayerCategory>(std::ranges::upper_bound(thresholds, total) - thresholds.begin());
}

void DailyDealsUtils::checkDailyDealsStatus()
{
    const auto record = dealsRecord();
    if (!record || BackendTime::isSameDeviceDay(record->savedTimeForDailyDeal, BackendTime::Now())) return;
    // The time is set before the save is queued, so that the action is made from a record that has
    // it.
    record->savedTimeForDailyDeal = BackendTime::Now();
    saveNextDealDay(record);
}

void DailyDealsUtils::setBought()
{
    const auto record = dealsRecord();
    if (!record) return;
    record->offerBought = true;
    saveNewStatus(record);
}

void DailyDealsUtils::saveNewStatus(const Own<PlayerDailyDeals>& record)
{
    ApiPendingActions::addAction(make<UpdateDailyDealsAction>(record));
}

void DailyDealsUtils::setNextDayGameTest()
{
    // The saved time stays as it was, so the next real day still moves the cycle on.
    if (const auto record = dealsRecord()) saveNextDealDay(record);
}

int DailyDealsUtils::gameTestCategoryOffset()
{
    return *testDollarOffset;
}

void DailyDealsUtils::increaseOffsetGameTest(int offset)
{
    *testDollarOffset += offset;
}

void DailyDealsUtils::resetOffsetGameTest()
{
    *testDollarOffset = 0;
}

}
