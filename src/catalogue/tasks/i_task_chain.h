#pragma once

#include "catalogue/tasks/i_chain_task_info.h"

namespace quarrytide {

// Tasks that the player completes one after another.
struct ITaskChain {
    int chainId = 0;
    std::string internalName; // Only the developer tools show it.
    int priority = 0;
    std::optional<std::string> requiresGroup; // An item of this group on the board opens the chain.
    std::vector<int> requiresChains; // Only the developer tools read it.
    std::vector<Own<IChainTaskInfo>> tasks;

    int tasksCount() const { return static_cast<int>(tasks.size()); }
    Own<IChainTaskInfo> getTask(int index) const // None beyond the chain's ends.
    {
        return index >= 0 && index < tasksCount() ? tasks[static_cast<size_t>(index)] : nullptr;
    }
};

}
