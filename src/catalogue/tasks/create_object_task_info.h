#pragma once

#include "catalogue/tasks/i_chain_task_info.h"

namespace quarrytide {

// Have a number of one item on the board.
struct CreateObjectTaskInfo final : IChainTaskInfo {
    static constexpr auto TYPE_ID = "create-object";

    MergeItemQuantity mergeItems;
    std::optional<MergeItemQuantity> alternativeMergeItem; // It completes the task as well.

    std::string taskType() const override { return TYPE_ID; }
    int maxProgress() const override { return mergeItems.amount; }
};

}
