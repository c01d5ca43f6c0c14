#pragma once

#include "catalogue/records/task_specialization.h"
#include "data/json/json_support.h"
#include "data/time/backend_time.h"

namespace quarrytide {

struct DailyObjectivesTaskInfo : JSONSupport {
    std::string taskId;
    int actionCompleted = 0;
    bool isTaskCompleted = false;
    bool isRewardClaimed = false;
    TaskSpecialization actionType = TaskSpecialization::CompleteAllTask;
    bool isTrySkip = false; // the player is paying for it; never stored

    void fields(Fields& f) override
    {
        f("taskId", taskId);
        f("actionCompleted", actionCompleted);
        f("isTaskCompleted", isTaskCompleted);
        f("isRewardClaimed", isRewardClaimed);
        f("actionType", actionType);
    }
};

// One table's objectives of a day.
struct DailyObjectivesStorage : JSONSupport {
    Guid storageGuid; // a new one with each new day
    std::string tableId;
    int level = 0;
    BackendTime timeToRefresh;
    std::vector<Own<DailyObjectivesTaskInfo>> dailyObjectivesTasks; // the main one first

    void fields(Fields& f) override
    {
        f("storageGuid", storageGuid);
        f("tableId", tableId);
        f("level", level);
        f("timeToRefresh", timeToRefresh);
        f("dailyObjectivesTasks", dailyObjectivesTasks);
    }
};

}
