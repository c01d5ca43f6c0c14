#pragma once

#include "catalogue/task_lists/merge_move_tasks_builder.h"

namespace quarrytide {

// The second island's tasks that ask for moves. Chain ids and the order of their tasks are stored keys.
class SecondMergeMoveTasksList final : public MergeMoveTasksBuilder {
public:
    static constexpr auto TASKS_ID = "second-merge-move";
    static const MergeMoveTasksPackage& getPackage()
    {
        return packageOf<MergeMoveTasksPackage, SecondMergeMoveTasksList>();
    }

    SecondMergeMoveTasksList()
        : MergeMoveTasksBuilder(TASKS_ID, {.energyControllerId = "second", .experienceControllerId = "main"})
    {
    }

private:
    static constexpr int ID_TUTORIAL_CLOUD = 1, ID_MERGE_COCKTAIL = 2;
    static constexpr int ID_SOURCE_REED = 552, ID_SOURCE_MILK = 553;
    static constexpr int ID_MINE_BANANA = 650, ID_MINE_REED = 651, ID_MINE_MILK = 652;

    static constexpr int PRIORITY_TUTORIAL = 110, PRIORITY_HIT_SOURCE = 80, PRIORITY_HIT_MINE = 60;

    void buildTasks() override;
};

}
