/*
 * Builds the two texts that identify a task, such as daily-objectives-task:3 from the index, and
 * the untranslated description joined to the required count.
 */
#include "shop/daily_objectives/daily_objectives_task.h"

#include "shop/daily_objectives/daily_objectives_task_list.h"

#include <fmt/format.h>

namespace quarrytide {

std::string DailyObjectivesTask::taskId() const
{
    return fmt::format("{}:{}", DailyObjectivesTaskList::ID, taskIndex);
}

std::string DailyObjectivesTask::getDescriptionWithAction() const
{
    return fmt::format("{}_{}", description.untranslated(), requireAction);
}

}
