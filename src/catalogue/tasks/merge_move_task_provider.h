#pragma once

#include "catalogue/tasks/chain_tasks_provider.h"

namespace quarrytide {

// Tasks that ask for moves. Each move adds its score to the stored progress of the chain.
class MergeMoveTaskProvider final : public ChainTasksProvider {
public:
    explicit MergeMoveTaskProvider(const MergeMoveTasksPackage& package);

private:
    Own<ITask> createNewTask(const Own<IChainTaskInfo>& info) override;
    void onMove(const MergeMoveResult& move) override;
    bool isRequiredGroupOnBoard(const ITaskChain& chain) const override;
    bool prepareToPresent(ITask& task) override;

    bool addScore(ITask& task, int score); // False when the task is left as it was.
    int storedProgress(const ITask& task) const;
};

}
