/*
 * Keeps the claims of the day in the player's record and works out from them when a gift can be
 * picked. Questions and changes reach a table's status through statusOf(), and saveNewStatus()
 * queues the list and then tells the listeners. A claim restarts the cycle from its own time,
 * while a new device day clears the claims and counts from the start of that day. Player updates
 * trigger the check for a new day, and so does each claim.
 */
#include "economy/lottery/energy_lottery_manager.h"

#include "backend/config/remote_config.h"
#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "backend/player/merge_api.h"
#include "economy/records/progress_actions.h"
#include "services/analytics/first_session.h"
#include "services/analytics/first_session_event.h"
#include "services/pushes/push_notifications_manager.h"
#include "tutorials/triggered/tutorial_free_energy.h"

#include <algorithm>

namespace quarrytide {

namespace {
constexpr int64_t shortestWindowRest = 1000; // A first window with fewer milliseconds left counts as closed.

bool hasLottery(std::string_view tableId)
{
    return std::ranges::count(EnergyLotteryManager::supportedTables, tableId) > 0;
}

// The latest moment up to now that lies a whole number of cycles after the origin.
BackendTime startOfCycle(BackendTime origin, BackendTime now)
{
    // With an origin of 1:00 and a time of 15:30, 14.5 hours have passed. The remainder after
    // whole cycles of six hours is 2.5, so the cycle began at 13:00.
    return now - now.timeSince(origin) % EnergyLotteryManager::totalTimeSpan;
}

BackendTime startOfLotteryDay()
{
    const LocalTime today = BackendTime::Now().toDeviceDate();
    // Built from the device's calendar date, so the lottery day follows the player's local date.
    return BackendTime::createFromDeviceTime({.year = today.year, .month = today.month, .day = today.day, .second = 1});
}
}

void EnergyLotteryManager::init()
{
    if (!BackendTime::isTimeValid()) return;
    Api::Instance().playerUpdate.subscribe(&MergeApi::ManagersContext(), [this] { onPlayerUpdate(); });
}

bool EnergyLotteryManager::isFeatureEnabled() const
{
    // Remote config can switch the lottery off, and it also stays off as long as the free energy
    // tutorial has runs left.
    return !RemoteConfig::getBool(RC_KEY, "disableLottery") && !Tutorial_FreeEnergy::hasRunsLeft();
}

bool EnergyLotteryManager::availableOnTable(const std::string& tableId) const
{
    return isFeatureEnabled() && hasLottery(tableId);
}

LotteryStatuses* EnergyLotteryManager::lotteryStatuses() const
{
    const auto& player = Api::Instance().currentPlayer();
    return player ? &player->ongoingEvents->lotteryStatuses : nullptr;
}

Own<EnergyLotteryStatus> EnergyLotteryManager::statusOf(const std::string& tableId)
{
    // The status is shared with the list, so edits made through it reach the player's record.
    // Without a player they are lost with the status.
    return LotteryStatusExtension::getOrCreateStatus(lotteryStatuses(), tableId);
}

// ---- Windows --------------------------------------------------------------------------------------------------------

BackendTime EnergyLotteryManager::timeToNextReclaim(const std::string& tableId)
{
    // After a claim the gap comes first and the window second. A claim at 10:00 gives 14:00 as the
    // answer until 16:00, when the next cycle begins and the answer becomes 20:00.
    const auto status = statusOf(tableId);
    const BackendTime now = BackendTime::BackendNow();
    if (status->lastRewardCollectTime.isTimeSet())
        return startOfCycle(status->lastRewardCollectTime, now) + AVAILABLE_EACH_HOURS;

    const BackendTime window = startOfCycle(status->eventStartDate, now);
    // Before the first claim the window comes first. Counted from 0:00, the answer at 1:00 is
    // 0:00, which is open, and at 3:00 it is 6:00. Exactly 1000 milliseconds left still count as
    // open.
    return now + shortestWindowRest <= window + AVAILABLE_FOR_HOURS ? window : window + totalTimeSpan;
}

bool EnergyLotteryManager::isRewardActive(const std::string& tableId)
{
    // A start in the past means an open window, since a closed one is answered with a future
    // start. The number of claims plays no part, so callers ask isAllRewardsCollected()
    // separately.
    return timeToNextReclaim(tableId) < BackendTime::BackendNow();
}

// ---- Claims ---------------------------------------------------------------------------------------------------------

std::vector<LotteryRewardData> EnergyLotteryManager::getCollectedData(const std::string& onTable)
{
    return statusOf(onTable)->сollectedPrizesData;
}

int EnergyLotteryManager::getClaimedAmount(const std::string& onTable)
{
    return static_cast<int>(statusOf(onTable)->сollectedPrizesData.size());
}

void EnergyLotteryManager::collectReward(const std::string& tableId, int arrayId, int rewardAmount)
{
    const auto status = statusOf(tableId);
    LotteryRewardData& claim = status->сollectedPrizesData.emplace_back();
    claim.id = arrayId;
    claim.rewardAmount = rewardAmount;
    status->lastRewardCollectTime = BackendTime::BackendNow();
    FirstSession::logFirstSessionStep(FirstSessionEvent::first_click_lottery);

    // When the day has turned, the restart clears this claim with the old day's others and saves
    // by itself, so no second save follows.
    if (refreshEventStatus(tableId, true)) return;
    saveNewStatus(PendingActionMode::SaveAndNotifyImmediately);
    // The claim has just become the origin of the cycle, so the next window is four hours away:
    // 19:00 after a claim at 15:00.
    schedulePushNotifications(timeToNextReclaim(tableId));
}

// A new day opens a window of its own, so the reminder comes at midnight at the latest.
void EnergyLotteryManager::schedulePushNotifications(BackendTime notificationTime)
{
    PushNotificationsManager::scheduleEnergyLotteryNotification(
        std::min(notificationTime, BackendTime::deviceNextDayTime()));
}

// ---- A new day ------------------------------------------------------------------------------------------------------

// One status is refreshed at a time. Its save brings the notification in which the next one has its turn.
void EnergyLotteryManager::onPlayerUpdate()
{
    const LotteryStatuses* statuses = lotteryStatuses();
    if (!statuses) return;
    // The loop runs over a copy because a refresh may erase from the live list, which would
    // invalidate its iterators.
    for (const auto& status : LotteryStatuses(*statuses))
        if (refreshEventStatus(status->tableId, false)) return saveNewStatus(PendingActionMode::SaveAndNotifyLater);
}

bool EnergyLotteryManager::refreshEventStatus(const std::string& onTable, bool saveNow)
{
    const auto status = statusOf(onTable);
    if (!hasLottery(onTable)) {
        if (LotteryStatuses* statuses = lotteryStatuses()) std::erase(*statuses, status);
        return true;
    }
    // Without a valid time the day can't be judged, so the status stays as it is.
    if (!BackendTime::isTimeValid() || BackendTime::isSameDeviceDay(BackendTime::Now(), status->eventStartDate))
        return false;
    restartLottery(*status, saveNow);
    return true;
}

void EnergyLotteryManager::restartLottery(EnergyLotteryStatus& status, bool saveNow)
{
    status.сollectedPrizesData.clear();
    status.eventStartDate = startOfLotteryDay();
    // With no claim time, timeToNextReclaim() counts from eventStartDate again. A time left over
    // from yesterday would keep the old rhythm.
    status.lastRewardCollectTime = BackendTime::Unknown;
    if (saveNow) saveNewStatus(PendingActionMode::SaveAndNotifyImmediately);
}

void EnergyLotteryManager::saveNewStatus(PendingActionMode mode)
{
    const LotteryStatuses* statuses = lotteryStatuses();
    if (!statuses) return;
    // The action takes the whole list, not just the changed status. Listeners hear of the change
    // only after it is queued.
    ApiPendingActions::addAction(make<EnergyLotterySaveAction>(*statuses), mode);
    onLotteryStatusChanged.emit();
}

}
