#pragma once

#include "catalogue/tasks/i_task_chain.h"
#include <algorithm>

namespace quarrytide {

// The chains of one task list, in the order in which they are offered.
struct ITaskPackage {
    std::string tasksId; // It names the package's progress in the player's record.
    std::vector<Own<ITaskChain>> chainsList;

    Own<ITaskChain> getChainById(int chainId) const
    {
        const auto found =
            std::ranges::find_if(chainsList, [=](const auto& chain) { return chain->chainId == chainId; });
        return found == chainsList.end() ? nullptr : *found;
    }
};

// A package whose tasks are all of one kind.
template <class Info>
struct TasksPackage : ITaskPackage { };
using CreateObjectTasksPackage = TasksPackage<struct CreateObjectTaskInfo>;
using MergeMoveTasksPackage = TasksPackage<struct MergeMoveTaskInfo>;

}
