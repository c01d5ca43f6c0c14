#pragma once

#include "catalogue/records/task_specialization.h"
#include "catalogue/tasks/i_task_info.h"

namespace quarrytide {

// The definition of a task in a chain. Package id, chain id and place are stored in the player's record.
struct IChainTaskInfo : ITaskInfo {
    std::string tasksPackageId;
    int chainId = 0;
    int taskPriority = 0;
    TaskSpecialization taskIcon = TaskSpecialization::None; // With None the task shows an item.

    // The chain waits for these. Only its first task is asked.
    int requiredLevel = 0;
    int requiredPopulation = 0;
    std::optional<std::string> requiredTutorial;

    std::string taskId() const final
    {
        return "task." + tasksPackageId + '.' + std::to_string(chainId) + '.' + std::to_string(chainSequenceId);
    }
};

}
