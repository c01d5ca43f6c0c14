#pragma once

#include "shop/daily_objectives/daily_objectives_task.h"

#include <vector>

namespace quarrytide {

// All objectives that a day can bring.
struct DailyObjectivesTaskList {
    static constexpr auto ID = "daily-objectives-task";

    static const std::vector<DailyObjectivesTask>& tasks();
    // The first row whose getDescriptionWithAction() is this text, or null.
    static const DailyObjectivesTask* getTaskIdFromDescriptionWithAction(const std::string& description);
};

}
