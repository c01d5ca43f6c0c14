/*
 * Sends one "Daily Objectives" event to the statistics for each call, with the event's name and,
 * if there is a task, its details.
 */
#include "shop/daily_objectives/daily_objectives_analytics.h"

#include "engine/core/enum_name.h"
#include "services/analytics/statistics2.h"
#include "shop/daily_objectives/daily_objectives_task.h"

namespace quarrytide {

void DailyObjectivesAnalytics::logDailyObjectives(
    DailyObjectivesAnalyticsEvents dailyObjectivesEvent, const DailyObjectivesTask* task)
{
    StatisticsParameters parameters;
    parameters.setString("name", enumName(dailyObjectivesEvent));
    if (task) {
        // The untranslated text keeps one task under the same description in every language.
        parameters.setString("description", task->description.untranslated());
        parameters.setString("action_require", std::to_string(task->requireAction));
        parameters.setString("level", enumName(task->level));
    }
    Statistics2::logEvent("Daily Objectives", &parameters);
}

}
