#pragma once

#include "data/time/backend_time.h"
#include "data/translations/translation.h"
#include "services/pushes/push_records.h"

#include <functional>
#include <string>
#include <vector>

namespace quarrytide {

// One wording of a notification. The title may be empty.
struct VariantInfo {
    const char* variantId;
    TranslationKey title;
    TranslationKey text;

    // In the language that the player has now, with names in their places.
    PushDisplayVariant assembleContent(const Translation::Values& names = {}) const;
};

// A kind of notification. Its times, in milliseconds, are those of the reminders that each launch plans.
struct PushInfo {
    std::vector<VariantInfo> unnamedVariants;
    int64_t firstPushInterval = 0;
    int64_t repeatInterval = 0;
    int repeatTimes = 0; // 0 and 1 both mean one
    std::vector<VariantInfo> namedVariants = {}; // for those who know whom to name
};

// Everything that the game can remind of.
struct NotificationsInfoHolder {
    static constexpr auto PUSH_ID_PLANNED_REMINDER_0 = "day0";
    static constexpr auto PUSH_ID_PLANNED_REMINDER_1 = "day1";
    static constexpr auto PUSH_ID_PLANNED_REMINDER_4 = "day4";
    static constexpr auto PUSH_ID_PLANNED_REMINDER_10 = "day10";
    static constexpr auto PUSH_ID_PLANNED_REMINDER_30 = "day30";
    static constexpr auto PUSH_ID_ENERGY_LOTTERY = "energyLottery";
    static constexpr auto PUSH_ID_FREE_CHEST = "freeChest";
    static constexpr auto PUSH_ID_DAILY_OBJECTIVES = "dailyObjectives";
    static constexpr auto PUSH_ID_ENERGY_REFILL = "energyRefill";
    static constexpr auto PUSH_ID_ORDER_FINISHED = "orderFinished";
    static constexpr auto PUSH_ID_BUILDER_FREE = "builderFree";
    static constexpr auto PUSH_ID_FORTUNE_WHEEL = "fortuneWheel";
    static constexpr auto PUSH_ID_PRODUCTION_BUILDINGS = "productionBuldings";
    static constexpr auto PUSH_ID_WEEKEND_TOURNAMENT = "weekendTournament";

    static const PushInfo freeChestInfo, dailyTasksRunOut, dailyTasksNextDay, energyFullRefill, orderFinished,
        builderFinished, fortuneWheel, productionBuildings, WeekendTournamentInfo, EnergyLotteryInfo, day0Pushes;

    struct Reminder {
        const char* pushId;
        PushInfo info;
    };
    static const std::vector<Reminder> OnAppLaunchInfo; // counted from each start of the game
};

// Plans the game's notifications. Planning an id again replaces what was planned under it, but the two "schedule...at"
// forms leave an id alone that is still to come: whoever wants to move it cancels it first.
//
//     PushNotificationsManager::scheduleSimpleNotification(
//         NotificationsInfoHolder::PUSH_ID_BUILDER_FREE, endOfWork, NotificationsInfoHolder::builderFinished);
struct PushNotificationsManager {
    static constexpr int64_t TIME_OFFSET = 300'000; // simple notifications come five minutes later

    static void init() { } // A step of the start-up. The manager keeps no state.
    static void scheduleNotificationsOnAppLaunch();
    static void scheduleSimpleNotification(const std::string& pushId, BackendTime time, const PushInfo& pushInfo);
    static void scheduleEnergyLotteryNotification(BackendTime time);
    static void scheduleWeekendTournamentNotification(BackendTime time);
    static bool isScheduled(const std::string& pushId);
    static void cancelNotification(const std::string& pushId);

private:
    static void createNotification(const std::string& pushId, const PushInfo& pushInfo, BackendTime firstTime);
};

}
