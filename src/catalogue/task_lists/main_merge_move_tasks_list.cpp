#include "catalogue/task_lists/main_merge_move_tasks_list.h"

#include "catalogue/task_lists/task_descriptions.h"

namespace quarrytide {

void MainMergeMoveTasksList::buildTasks()
{
    const MergeItem* mayor = item("mayor-hero", 1);
    chain(2, "tutorial-order")
        .priority(PRIORITY_ORDER)
        .tasks({orderTask(), fogTask(2, {mayor, item("population-buildings", 0)})});
    chain(5, "transport-merge")
        .priority(PRIORITY_MERGE)
        .tasks(populationTasks("population-buildings", {mayor, item("doctor-hero", 3)}));
    chain(4, "tutorial-wood").priority(PRIORITY_TUTORIAL).requiresGroup("wood-chest").tasks({chestTask()});
    chain(500, "hit-source-wood").priority(PRIORITY_HIT_SOURCE).requiresGroup("banknotes-item").tasks({woodTask()});

    sourceChain(501, "brick", PRIORITY_HIT_SOURCE);
    sourceChain(502, "bamboo", PRIORITY_HIT_SOURCE);
    sourceChain(503, "glass", PRIORITY_HIT_SOURCE);
    sourceChain(504, "metal-tile", PRIORITY_HIT_SOURCE);
    sourceChain(505, "hay", PRIORITY_HIT_SOURCE);
    sourceChain(506, "iron", PRIORITY_HIT_SOURCE);
    sourceChain(508, "sandstone", PRIORITY_HIT_SOURCE);

    mineChain(600, "wood", PRIORITY_HIT_MINE);
    mineChain(601, "brick", PRIORITY_HIT_MINE);
    mineChain(602, "bamboo", PRIORITY_HIT_MINE);
    mineChain(603, "glass", PRIORITY_HIT_MINE);
    mineChain(604, "metal-tile", PRIORITY_HIT_MINE);
    mineChain(605, "hay", PRIORITY_HIT_MINE);
    mineChain(606, "iron", PRIORITY_HIT_MINE);
    mineChain(607, "beehive", PRIORITY_HIT_MINE);
    mineChain(608, "sandstone", PRIORITY_HIT_MINE);

    chain(700, "collect-crops-wheat").priority(PRIORITY_TUTORIAL).requiresGroup("wheat-crops").tasks({wheatTask()});
}

SingleTaskBuilder MainMergeMoveTasksList::orderTask() const
{
    return task(1, MoveType::HeroProduceRewards, Groups{"mayor-hero"})
        .setRequiredLevel(3)
        .setBackgroundIcon(TaskSpecialization::Mayor)
        .prizeCoins(15)
        .prizeExperience(50)
        .description(TaskDescriptions::orderTaskText, {item("mayor-hero", 1)}, TaskDescriptions::orderTaskNote);
}

SingleTaskBuilder MainMergeMoveTasksList::chestTask() const
{
    return task(2, MoveType::ChestOpened, Groups{"wood-chest"})
        .prizeCoins(5)
        .prizeExperience(100)
        .description(TaskDescriptions::openChestTaskText, {item("wood-chest", 0)}, TaskDescriptions::openChestTaskNote);
}

SingleTaskBuilder MainMergeMoveTasksList::woodTask() const
{
    const Items hints =
        joined({items("wood-source-tutorial", {0, 1, 2, 3}), items("wood-source", {10, 9, 8, 7, 6, 5, 3, 1, 6})});
    return task(2, MoveType::SourceCleared, Groups{"wood-source", "wood-source-tutorial"})
        .prizeCoins(15)
        .prizeExperience(60)
        .description(TaskDescriptions::sourceTaskText, hints, TaskDescriptions::sourceTaskNote);
}

SingleTaskBuilder MainMergeMoveTasksList::wheatTask() const
{
    const Items hints = {item("wheat-crops", 3), item("wheat-crops-tutorial", 3), item("wheat-crops", 4)};
    return task(5, MoveType::CellConsumeContent, Groups{"wheat-crops"})
        .setRequiredLevel(4)
        .prizeCoins(40)
        .prizeExperience(20)
        .description(TaskDescriptions::cropsTaskText, hints, TaskDescriptions::cropsTaskNote);
}

}
