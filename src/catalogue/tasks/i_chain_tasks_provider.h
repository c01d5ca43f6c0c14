#pragma once

#include "catalogue/tasks/i_tasks_provider.h"

namespace quarrytide {

struct ITaskPackage;
struct PlayerChainTasks;

class IChainTasksProvider : public ITasksProvider {
public:
    virtual Own<PlayerChainTasks> playerChainTasks() const = 0; // Each answer of the backend replaces it.
    virtual const ITaskPackage& tasksPackage() const = 0;
    virtual void completeTaskInChain(int chainId) = 0; // Advances the chain and saves, without paying a prize.
};

}
