/*
 * Declares the main island's list of move tasks: its package id, chain ids, priorities and the
 * builders of its special tasks. The shared kinds of task come from the base class, and
 * buildTasks() joins both into chains.
 */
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
    static constexpr int ID_TUTORIAL_CROPS = 2, ID_TUTORIAL_CHEST = 4, ID_MERGE_TRANSPORT = 5;
    static constexpr int ID_SOURCE_WOOD = 500, ID_SOURCE_BRICK = 501, ID_SOURCE_BAMBOO = 502, ID_SOURCE_GLASS = 503;
    static constexpr int ID_SOURCE_METAL_TILE = 504, ID_SOURCE_HAY = 505, ID_SOURCE_IRON = 506;
    static constexpr int ID_SOURCE_SANDSTONE = 508;
    // A mine's id is the id of the same resource's source plus 100, for example brick 501 and 601.
    // The beehive's 607 has no source beside it, which is why 507 is skipped above.
    static constexpr int ID_MINE_WOOD = 600, ID_MINE_BRICK = 601, ID_MINE_BAMBOO = 602, ID_MINE_GLASS = 603;
    static constexpr int ID_MINE_METAL_TILE = 604, ID_MINE_HAY = 605, ID_MINE_IRON = 606, ID_MINE_BEEHIVE = 607;
    static constexpr int ID_MINE_SANDSTONE = 608;
    static constexpr int ID_COLLECT_CROPS_WHEAT = 700;

    // The three values from 250 to 252 differ by one, so a new priority cannot be put between them
    // without renumbering.
    static constexpr int PRIORITY_TUTORIAL = 252, PRIORITY_HIT_MINE = 251, PRIORITY_HIT_SOURCE = 250;
    static constexpr int PRIORITY_MERGE = 150, PRIORITY_ORDER = 80;

    void buildTasks() override;
    SingleTaskBuilder orderTask() const;
    SingleTaskBuilder chestTask() const;
    SingleTaskBuilder woodTask() const;
    SingleTaskBuilder wheatTask() const;
};

}
