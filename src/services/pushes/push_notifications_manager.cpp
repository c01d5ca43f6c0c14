/*
 * Turns moments of game time into notifications planned on the device. At launch it plans the
 * timed reminders and those for which the current GameHooks give a time; other callers name an id
 * and a moment themselves. Each of these paths ends in createNotification, which puts the texts
 * into words and hands them to PushNotifications. The wording is therefore settled when a
 * notification is planned, not when it is shown.
 */
#include "services/pushes/push_notifications_manager.h"

#include "backend/config/game_features.h"
#include "engine/core/log.h"
#include "services/game_hooks.h"
#include "services/pushes/push_notifications.h"

namespace quarrytide {

namespace {
// Uses the unnamed variants alone, since no names are passed along this path.
std::vector<PushDisplayVariant> getNotificationContent(const PushInfo& pushInfo)
{
    std::vector<PushDisplayVariant> contents;
    for (const auto& variant : pushInfo.unnamedVariants) contents.push_back(variant.assembleContent());
    return contents;
}
}

PushDisplayVariant VariantInfo::assembleContent(const Translation::Values& names) const
{
    // An empty title stays empty and is not looked up as a translation key.
    return {variantId, title.empty() ? "" : Translation::_(title, names), Translation::_(text, names)};
}

void PushNotificationsManager::scheduleNotificationsOnAppLaunch()
{
    // The reminders are counted from BackendTime::Now(), so without a valid time nothing is
    // planned.
    if (!BackendTime::isTimeValid()) return;
    // Goes straight to createNotification without asking isScheduled, so a new launch moves the
    // reminder: with an interval of one hour, a launch at 10:00 plans 11:00 and another at 10:30
    // moves that to 11:30.
    const auto remind = [](const char* pushId, const PushInfo& info) {
        createNotification(pushId, info, BackendTime::Now() + info.firstPushInterval);
    };
    for (const auto& [pushId, info] : NotificationsInfoHolder::OnAppLaunchInfo) remind(pushId, info);
    remind(NotificationsInfoHolder::PUSH_ID_PLANNED_REMINDER_0, NotificationsInfoHolder::day0Pushes);

    const auto& game = *GameHooks::current;
    if (const BackendTime time = game.energyLotteryTime(); time > BackendTime::BackendNow())
        scheduleEnergyLotteryNotification(time);
    // This time only has to be set, not to lie ahead: one that passed two minutes ago still gives
    // a moment three minutes from now once TIME_OFFSET is added.
    if (const BackendTime time = game.marketRefreshTime(); time.isTimeSet())
        scheduleSimpleNotification(
            NotificationsInfoHolder::PUSH_ID_FREE_CHEST, time, NotificationsInfoHolder::freeChestInfo);
}

void PushNotificationsManager::scheduleSimpleNotification(
    const std::string& pushId, BackendTime time, const PushInfo& pushInfo)
{
    if (!isScheduled(pushId)) createNotification(pushId, pushInfo, time + TIME_OFFSET);
}

// Adds no offset, unlike the simple form, so the notification falls due at the given time itself.
void PushNotificationsManager::scheduleEnergyLotteryNotification(BackendTime time)
{
    constexpr auto pushId = NotificationsInfoHolder::PUSH_ID_ENERGY_LOTTERY;
    if (isScheduled(pushId)) return;
    createNotification(pushId, NotificationsInfoHolder::EnergyLotteryInfo, time);
    logInfo("[PushNotifications] scheduleEnergyLotteryNotification");
}

void PushNotificationsManager::scheduleWeekendTournamentNotification(BackendTime time)
{
    constexpr auto pushId = NotificationsInfoHolder::PUSH_ID_WEEKEND_TOURNAMENT;
    if (isScheduled(pushId)) return;
    createNotification(pushId, NotificationsInfoHolder::WeekendTournamentInfo, time);
    logInfo("[PushNotifications] scheduleWeekendTournamentNotification");
}

bool PushNotificationsManager::isScheduled(const std::string& pushId)
{
    return PushNotifications::isScheduled({pushId});
}

void PushNotificationsManager::cancelNotification(const std::string& pushId)
{
    PushNotifications::cancelPush({pushId});
}

void PushNotificationsManager::createNotification(
    const std::string& pushId, const PushInfo& pushInfo, BackendTime firstTime)
{
    // The switch stops planning only; isScheduled and cancelNotification go on working without it.
    if (!GameFeatures::pushNotifications) return;
    const OfflinePushInfo info{{pushId}, getNotificationContent(pushInfo)};
    // The delivery is timed by the device's clock, hence the conversion. A repeatTimes of 0
    // becomes 1, while 3 stays 3.
    PushNotifications::schedulePush(
        info, {firstTime.asDeviceTime(), std::max(pushInfo.repeatTimes, 1), pushInfo.repeatInterval});
}

}
