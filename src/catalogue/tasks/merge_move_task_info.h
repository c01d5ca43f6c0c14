#pragma once

#include "board/rules/merge_move_result.h"
#include "catalogue/tasks/i_chain_task_info.h"

namespace quarrytide {

// Make a number of moves of given kinds.
struct MergeMoveTaskInfo final : IChainTaskInfo {
    static constexpr auto TYPE_ID = "merge-move";

    int movesToComplete = 1;
    std::vector<MoveType> desiredMove;
    ItemRef desiredLastItem; // When it is set, only moves of this item count.
    std::optional<std::vector<std::string>> desiredGroups; // When they are set, only moves of their items count.
    int desiredMergedItemsCount = 0; // When it is set, a merge scores once for each so many items that it takes.

    std::string taskType() const override { return TYPE_ID; }
    int maxProgress() const override { return movesToComplete; }
};

}
