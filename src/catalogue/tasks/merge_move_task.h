/*
 * Wraps a task definition and derives a move's score, an icon and hint items from it.
 */
#pragma once

#include "catalogue/tasks/i_task.h"
#include "catalogue/tasks/merge_move_task_info.h"

namespace quarrytide {

class MergeMoveTask final : public ITask {
public:
    explicit MergeMoveTask(Own<MergeMoveTaskInfo> definition)
        : ITask(std::move(definition))
    {
    }
    // The unchecked cast holds because the constructor takes no other kind of definition.
    const MergeMoveTaskInfo& info() const { return static_cast<const MergeMoveTaskInfo&>(*taskInfo); }
    int getScore(const MergeMoveResult& move) const; // What the move adds to the progress.

    ItemRef iconItem() const override;
    std::vector<const MergeItem*> getHintItems() const override;
};

}
