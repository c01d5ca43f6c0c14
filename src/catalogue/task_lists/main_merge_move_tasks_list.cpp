/*
 * Fills the main island's package of move tasks, chain by chain. The tutorial, order, transport
 * and wood chains are written out here, while the other sources and the mines go through
 * sourceChain() and mineChain(), which derive group and chain names from the resource. Each item
 * or required group is looked up while the list is being built, so a wrong name throws at that
 * point. The four private methods build tasks whose counts, hints or prizes are special to this
 * island.
 */
#include "catalogue/task_lists/main_merge_move_tasks_list.h"

#include "catalogue/task_lists/task_descriptions.h"

namespace quarrytide {

void MainMergeMoveTasksList::buildTasks()
{
    const MergeItem* mayor = item("mayor-hero", 1);
    // priority() must precede tasks(), because tasks() copies the chain's priority into each task
    // as it adds it. Set later, it would reach the chain but not its tasks.
    chain(ID_TUTORIAL_CROPS, "tutorial-order")
        .priority(PRIORITY_ORDER)
        .tasks({orderTask(), fogTask(2, {mayor, item("population-buildings", 0)})});
    chain(ID_MERGE_TRANSPORT, "transport-merge")
        .priority(PRIORITY_MERGE)
        .tasks(populationTasks("population-buildings", {mayor, item("doctor-hero", 3)}));
    chain(ID_TUTORIAL_CHEST, "tutorial-wood")
        .priority(PRIORITY_TUTORIAL)
        .requiresGroup("wood-chest")
        .tasks({chestTask()});
    // Wood does not use sourceChain(), which would require "wood-source" and append the merge
    // task. This chain waits on the banknotes group instead and holds a single task.
    chain(ID_SOURCE_WOOD, "hit-source-wood")
        .priority(PRIORITY_HIT_SOURCE)
        .requiresGroup("banknotes-item")
        .tasks({woodTask()});

    sourceChain(ID_SOURCE_BRICK, "brick", PRIORITY_HIT_SOURCE);
    sourceChain(ID_SOURCE_BAMBOO, "bamboo", PRIORITY_HIT_SOURCE);
    sourceChain(ID_SOURCE_GLASS, "glass", PRIORITY_HIT_SOURCE);
    sourceChain(ID_SOURCE_METAL_TILE, "metal-tile", PRIORITY_HIT_SOURCE);
    sourceChain(ID_SOURCE_HAY, "hay", PRIORITY_HIT_SOURCE);
    sourceChain(ID_SOURCE_IRON, "iron", PRIORITY_HIT_SOURCE);
    sourceChain(ID_SOURCE_SANDSTONE, "sandstone", PRIORITY_HIT_SOURCE);

    mineChain(ID_MINE_WOOD, "wood", PRIORITY_HIT_MINE);
    mineChain(ID_MINE_BRICK, "brick", PRIORITY_HIT_MINE);
    mineChain(ID_MINE_BAMBOO, "bamboo", PRIORITY_HIT_MINE);
    mineChain(ID_MINE_GLASS, "glass", PRIORITY_HIT_MINE);
    mineChain(ID_MINE_METAL_TILE, "metal-tile", PRIORITY_HIT_MINE);
    mineChain(ID_MINE_HAY, "hay", PRIORITY_HIT_MINE);
    mineChain(ID_MINE_IRON, "iron", PRIORITY_HIT_MINE);
    // The beehive has a mine chain but no source chain, so the two runs of calls do not match one
    // to one.
    mineChain(ID_MINE_BEEHIVE, "beehive", PRIORITY_HIT_MINE);
    mineChain(ID_MINE_SANDSTONE, "sandstone", PRIORITY_HIT_MINE);

    chain(ID_COLLECT_CROPS_WHEAT, "collect-crops-wheat")
        .priority(PRIORITY_TUTORIAL)
        .requiresGroup("wheat-crops")
        .tasks({wheatTask()});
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
    // The four tutorial obstacles come first and nine ordinary ones follow, thirteen hints in all.
    // Level 6 appears twice on purpose: the last hint serves as the icon, so anything appended
    // here would change it.
    const Items hints =
        joined({items("wood-source-tutorial", {0, 1, 2, 3}), items("wood-source", {10, 9, 8, 7, 6, 5, 3, 1, 6})});
    return task(2, MoveType::SourceCleared, Groups{"wood-source", "wood-source-tutorial"})
        .prizeCoins(15)
        .prizeExperience(60)
        .description(TaskDescriptions::sourceTaskText, hints, TaskDescriptions::sourceTaskNote);
}

SingleTaskBuilder MainMergeMoveTasksList::wheatTask() const
{
    // The order matters here too: level 4 stands last and so becomes the icon.
    const Items hints = {item("wheat-crops", 3), item("wheat-crops-tutorial", 3), item("wheat-crops", 4)};
    return task(5, MoveType::CellConsumeContent, Groups{"wheat-crops"})
        .setRequiredLevel(4)
        .prizeCoins(40)
        .prizeExperience(20)
        .description(TaskDescriptions::cropsTaskText, hints, TaskDescriptions::cropsTaskNote);
}

}
