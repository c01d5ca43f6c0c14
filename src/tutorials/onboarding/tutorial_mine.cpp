/*
 * Leads through seven steps around one wood mine, which is looked up afresh at the start of each
 * step. Steps 0 to 3 use the item of level 8 and steps 4 to 6 the item of level 0, so recharging
 * and producing run twice, once for each. Most steps point an arrow through pointUntil, then
 * search the board again and move on only if the state they wanted is really there.
 */
#include "tutorials/onboarding/tutorial_mine.h"

#include "board/game/merge_game_runner.h"
#include "board/model/items_list.h"
#include "board/model/merge_cell.h"
#include "board/tables/i_merge_table_controller.h"
#include "features/work/item_timer.h"
#include "tutorials/board/merge_tutorial_utilities.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

namespace {
constexpr auto WOOD_MINE_GROUP = "mine-wood";
constexpr int FIRST_STEP_WITH_BUILT_MINE = 4;

bool holdsDrop(const Own<MergeCellContent>& mine)
{
    // A missing mine counts as holding nothing, so callers may pass the result of find unchecked.
    return mine && mine->remainingItems > 0;
}
}

Tutorial_Mine::Tutorial_Mine()
    : TutorialWithArrows(tutorialId())
{
}

Own<TutorialProgress> Tutorial_Mine::tutorialId()
{
    return TutorialManager::Instance().TutorialMine;
}

const MergeItem* Tutorial_Mine::mineReloadItem()
{
    return ItemListBuilder::getItem(WOOD_MINE_GROUP, 8);
}

const MergeItem* Tutorial_Mine::mineItem()
{
    return ItemListBuilder::getItem(WOOD_MINE_GROUP, 0);
}

const MergeItem* Tutorial_Mine::mineOfStep(int step)
{
    // Step 3 still looks for level 8, while step 4 is the first to look for level 0.
    return step < FIRST_STEP_WITH_BUILT_MINE ? mineReloadItem() : mineItem();
}

// With any other mine the lesson would end as soon as it has begun, and begin again at the next move.
bool Tutorial_Mine::mineItemOnMap()
{
    // The runner is null when no world scene is active, and the lesson then cannot start.
    const auto runner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    const int storedStep = TutorialManager::Instance().getCurrentProgression(tutorialId()->tutorialId);
    return runner && !runner->tableController->getItemLocations(mineOfStep(storedStep)).empty();
}

Task<> Tutorial_Mine::performStepAction(int step)
{
    // This search also guards the recharge steps, which take no cell: without the expected mine
    // the lesson is cancelled.
    const auto cell = utilities().findNearestCellWithItem(initialPoint, mineOfStep(step));
    if (!cell) co_return cancel();
    // clang-format off
    switch (step) {
    case 0: co_return co_await firstMineItem(cell);
    case 1: co_return co_await firstBuildMineItem(cell);
    case 2: case 5: co_return co_await firstMineRechargeItem();
    case 3: case 6: co_return co_await firstProduceMineItem(cell);
    default: co_return co_await firstStartProduceMineItem(cell);
    }
    // clang-format on
}

Task<> Tutorial_Mine::firstMineItem(Own<MergeCell> cell)
{
    if (co_await bringIntoView(cell)) moveToNextStep();
}

Task<> Tutorial_Mine::firstBuildMineItem(Own<MergeCell> cell)
{
    // The condition is never true, so it cannot end the arrow; that is left to the removing move.
    co_await pointUntil(MoveType::CellInitRemoving, cell, [] { return false; });
    const auto mine = find(mineReloadItem());
    // Either the mine has left the board or its timer runs; in any other case the step does not
    // advance.
    if (!mine || ItemTimer::runs(*mine)) moveToNextStep();
}

Task<> Tutorial_Mine::firstMineRechargeItem()
{
    co_await inStep(mergeMap().waitForMoveEnd(stepContext(), MoveType::MineRecharged));
    moveToNextStep();
}

Task<> Tutorial_Mine::firstProduceMineItem(Own<MergeCell> cell)
{
    // The item is read before the wait, because the cell may be empty afterwards and the search
    // below still needs it.
    const MergeItem* item = cell->content()->item;
    co_await pointUntil(MoveType::CellDeleteContent, cell, [cell] { return !holdsDrop(cell->content()); });
    if (!holdsDrop(find(item))) moveToNextStep();
}

Task<> Tutorial_Mine::firstStartProduceMineItem(Own<MergeCell> cell)
{
    // The arrow is also done when the cell has emptied or the mine already holds a drop, so it
    // does not wait for a start that is no longer needed.
    co_await pointUntil(
        MoveType::CellInitRemoving, cell, [cell] { return !cell->content() || holdsDrop(cell->content()); });
    const auto mine = find(mineItem());
    if (!mine || holdsDrop(mine)) moveToNextStep();
}

Task<> Tutorial_Mine::pointUntil(MoveType move, Own<MergeCell> cell, std::function<bool()> isArrowDone)
{
    co_await inStep(
        mergeMap().itemArrow(cell, move, stepContext(), {.type = ArrowType::ItemAndPointer, .condition = isArrowDone}));
}

Own<MergeCellContent> Tutorial_Mine::find(const MergeItem* item)
{
    const auto cell = utilities().findNearestCellWithItem(initialPoint, item);
    return cell ? cell->content() : nullptr;
}

}
