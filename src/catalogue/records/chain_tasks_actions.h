#pragma once

#include "backend/records/merge_pending_action.h"

namespace quarrytide {

struct ChainTasksSavePendingAction : MergePendingActionOf<"merge.chain-tasks.save"> {
    Own<PlayerChainTasks> chainTasks;
    bool overrideCompletedTasks; // When set, lower counts of completed tasks replace higher ones too.

    explicit ChainTasksSavePendingAction(Own<PlayerChainTasks> chainTasks, bool overrideCompletedTasks = false)
        : chainTasks(std::move(chainTasks))
        , overrideCompletedTasks(overrideCompletedTasks)
    {
    }
    // A plain save can't stand in for one that overrides: the backend would keep the progress that was taken back.
    std::optional<std::string> replacementKey() const override
    {
        return overrideCompletedTasks ? "override/" + chainTasks->tasksId : chainTasks->tasksId;
    }
    void fields(Fields& f) override;
    void updatePlayer(MergePlayer& player) override;
};

struct ChainTasksResetPendingAction : MergePendingActionOf<"merge.chain-tasks.reset"> {
    std::string tasksId;

    explicit ChainTasksResetPendingAction(std::string tasksId)
        : tasksId(std::move(tasksId))
    {
    }
    void fields(Fields& f) override { f("tasksId", tasksId); }
    void updatePlayer(MergePlayer& player) override;
};

}
