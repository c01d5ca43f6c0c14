/*
 * Declares the events of the daily objectives and the call that logs them, with a task or without
 * one.
 */
#pragma once

namespace quarrytide {

struct DailyObjectivesTask;

enum class DailyObjectivesAnalyticsEvents {
    BuySkipSuccess = 0,
    TaskCompleted = 1,
    DailyNextLevel = 2,
    DailyRefreshed = 3
};

struct DailyObjectivesAnalytics {
    static void logDailyObjectives(
        DailyObjectivesAnalyticsEvents dailyObjectivesEvent, const DailyObjectivesTask* task = nullptr);
};

}
