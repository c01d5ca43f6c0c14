#pragma once

#include "catalogue/task_lists/merge_move_tasks_builder.h"

namespace quarrytide {

// The main island's tasks that ask for moves. Chain ids and the order of their tasks are stored keys.
class MainMergeMoveTasksList final : public MergeMoveTasksBuilder {
public:
    static constexpr auto TASKS_ID = "main-merge-move";
    static const MergeMoveTasksPackage& getPackage()
    {
        return packageOf<MergeMoveTasksPackage, MainMergeMoveTasksList>();
    }

    MainMergeMoveTasksList()
        : MergeMoveTasksBuilder(TASKS_ID, {.energyControllerId = "main", .experienceControllerId = "main"})
    {
    }

private:
    static constexpr int PRIORITY_TUTORIAL = 252, PRIORITY_HIT_MINE = 251, PRIORITY_HIT_SOURCE = 250;
    static constexpr int PRIORITY_MERGE = 150, PRIORITY_ORDER = 80;

    void buildTasks() override;
    SingleTaskBuilder orderTask() const;
    SingleTaskBuilder chestTask() const;
    SingleTaskBuilder woodTask() const;
    SingleTaskBuilder wheatTask() const;
};

}
