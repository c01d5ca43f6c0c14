#pragma once

#include "backend/records/pending_action.h"

namespace quarrytide {

struct ChainTasksSavePendingAction : MergePendingActionOf<"merge.chain-tasks.save"> {
    Own<PlayerChainTasks> chainTasks;
    bool overrideCompletedTasks = false; // take over lower counts too

    std::optional<std::string> replacementKey() const override { return chainTasks->tasksId; }
    void fields(Fields& f) override;
    void updatePlayer(MergePlayer& player) override;
};

struct ChainTasksResetPendingAction : MergePendingActionOf<"merge.chain-tasks.reset"> {
    std::string tasksId;

    void fields(Fields& f) override { f("tasksId", tasksId); }
    void updatePlayer(MergePlayer& player) override;
};

}
