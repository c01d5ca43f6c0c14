/*
 * Supplies the shared chain flow with tasks whose state comes from the table, by overriding the
 * base's hooks for making, checking and presenting them.
 */
#pragma once

#include "catalogue/tasks/chain_tasks_provider.h"

namespace quarrytide {

class CreateObjectTask;

// Tasks that ask for items on the board. Their progress is never stored: each move counts the items anew.
class CreateObjectTaskProvider final : public ChainTasksProvider {
public:
    explicit CreateObjectTaskProvider(const CreateObjectTasksPackage& package);

private:
    // A factory task is either done or not, so its progress is this or 0, whatever amount is
    // asked.
    static constexpr int COMPLETABLE_FACTORY_TASK_PROGRESS_VALUE = 1;

    Own<ITask> createNewTask(const Own<IChainTaskInfo>& info) override;
    void onMove(const MergeMoveResult&) override { onTableUpdated(); }
    // A new task starts at progress 0, so it is counted at once instead of at the next move.
    void onActiveTasksChanged() override { onTableUpdated(); }
    bool isRequiredGroupOnBoard(const ITaskChain& chain) const override;
    bool prepareToPresent(ITask& task) override;

    void onTableUpdated();
    void manageTask(CreateObjectTask& task) const;
    void manageItemTask(CreateObjectTask& task) const;
    void manageFactoryTask(CreateObjectTask& task) const;
    bool isAlternativeItemDone(const CreateObjectTask& task) const;
    int countViable(const MergeItemQuantity& wanted) const;
};

}
