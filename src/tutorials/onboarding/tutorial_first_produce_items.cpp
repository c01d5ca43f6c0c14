/*
 * Teaches the harvest in three steps: clear two sources, harvest the wheat field, collect the
 * wheat. Each step calls blockMayorAlone near its start, which resets the click blocks before the
 * step adds its own. The lesson can end early, when the old tutorial was passed or the player
 * already has enough wheat for an order. The last step repeats itself while too much wheat still
 * lies on the board.
 */
#include "tutorials/onboarding/tutorial_first_produce_items.h"

#include "board/controllers/i_orders_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/model/items_list.h"
#include "board/model/merge_cell.h"
#include "engine/core/log.h"
#include "engine/core/waits.h"
#include "services/analytics/first_session_event.h"
#include "tutorials/board/merge_tutorial_utilities.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_manager.h"

#include <algorithm>

namespace quarrytide {

namespace {
constexpr auto FIRST_FIELD_GROUP = "wheat-crops-tutorial";
// Level 3 is what the first launch lesson leaves after its third wheat merge. The harvested wheat
// belongs to another group, wheat-crops.
constexpr int FIELD_LEVEL = 3;

const MergeItem* harvestedWheat()
{
    return ItemListBuilder::getItem("wheat-crops", 4);
}
}

Tutorial_FirstProduceItems::Tutorial_FirstProduceItems()
    : TutorialWithArrows(tutorialId())
{
}

Own<TutorialProgress> Tutorial_FirstProduceItems::tutorialId()
{
    return TutorialManager::Instance().TutorialFirstProduceItems;
}

bool Tutorial_FirstProduceItems::canStartTutorial()
{
    return isDue(*tutorialId()) && TutorialManager::Instance().TutorialFirstLaunch->isFinished();
}

bool Tutorial_FirstProduceItems::allowCropsPointer()
{
    // Progression 0 means that the sources are still to be cleared, so the answer is no. From 1 on
    // the field's turn has come, and after the lesson the pointer stays allowed.
    return TutorialManager::Instance().getCurrentProgression(tutorialId()->tutorialId) >= 1
        || tutorialId()->isFinished();
}

bool Tutorial_FirstProduceItems::hasPassedOldTutorial()
{
    const std::vector oldTutorialStep{15, 16, 17, 18, 21, 22};
    return TutorialManager::Instance().isPassedOldTutorial(oldTutorialId, oldTutorialStep);
}

void Tutorial_FirstProduceItems::onStart()
{
    if (hasPassedOldTutorial()) finish();
}

Task<> Tutorial_FirstProduceItems::performStepAction(int step)
{
    return step == 0 ? waitForSourceProduced() : step == 1 ? waitCropsProducedItems() : waitCropsCollected();
}

void Tutorial_FirstProduceItems::onTutorialFinished()
{
    // The blocks are cleared before the next tutorial starts. The other way round, this call could
    // take away blocks that the next one has just set.
    mergeMap().clearBlockClickOnCell();
    startNextTutorial();
}

void Tutorial_FirstProduceItems::blockMayorAlone()
{
    // Clearing first makes the mayor's block the only one, whatever an earlier step added. The
    // field's block from step 0 goes this way when step 1 begins.
    mergeMap().clearBlockClickOnCell();
    mergeMap().addBlockClickOnCell(stepContext(), mayor()->groupId, mayor()->level, mayorPoint);
}

// ---- The trees ------------------------------------------------------------------------------------------------------

Task<> Tutorial_FirstProduceItems::waitForSourceProduced()
{
    co_await inStep(endOfFrame());
    blockMayorAlone();
    // This has to follow blockMayorAlone, which would clear it again. It keeps clicks off the
    // field until the field has its own step.
    mergeMap().addBlockClickOnCell(stepContext(), FIRST_FIELD_GROUP, FIELD_LEVEL, wheat);
    // A false result leaves the step without logging or moving on. The two events are logged
    // together, after the call has dealt with both sources.
    if (!co_await pointAtSources({{1, source2}, {0, source1}})) co_return;
    FirstSession::logFirstSessionStep(FirstSessionEvent::destroy_source_lvl_1);
    FirstSession::logFirstSessionStep(FirstSessionEvent::destroy_source_lvl_2);
    moveToNextStep();
}

// ---- The field ------------------------------------------------------------------------------------------------------

Task<> Tutorial_FirstProduceItems::waitCropsProducedItems()
{
    blockMayorAlone();
    // Enough wheat for an order finishes the whole lesson and not just this step, so the
    // collecting is left out too.
    if (gameRunner().getController<IOrdersController>()->hasEnoughIngredient(WHEAT_FOR_AN_ORDER, harvestedWheat()))
        co_return finish();
    const auto field =
        utilities().findNearestCellWithItem(wheat, ItemListBuilder::getItem(FIRST_FIELD_GROUP, FIELD_LEVEL));
    if (!field) co_return cancel();
    gameRunner().triggerFeatureOnCellUpdated(field);
    const auto move = utilities().getGameMoveForContentInteraction(field->coordinates);
    if (!move) co_return skipForLackOfMove();

    co_await inStep(realDelay(500));
    co_await waitForOtherFlows();
    co_await inStep(mergeMap().focusCameraOnMove(move));
    // The cell is read anew on each call, and the test for missing content comes first because
    // remainingItems is read through it. The player may have harvested during the waits above, and
    // then no arrow is shown.
    const auto isHarvested = [field] { return !field->content() || field->content()->remainingItems == 0; };
    if (!isHarvested())
        co_await inStep(mergeMap().itemArrow(field, MoveType::CellCropsProduceContent, stepContext(), {}));

    FirstSession::logFirstSessionStep(FirstSessionEvent::click_crops_tier_4);
    gameRunner().triggerFeatureChangeItemPhase(ItemPhaseType::UpdatePointer, field);
    // The arrow's wait can end without a harvest. The lesson then finishes here instead of asking
    // for wheat that may not exist.
    isHarvested() ? moveToNextStep() : finish();
}

// ---- The wheat ------------------------------------------------------------------------------------------------------

Task<> Tutorial_FirstProduceItems::waitCropsCollected()
{
    blockMayorAlone();
    const auto wheatOnBoard = [this] { return utilities().findItemsCountOfNearestCells(harvestedWheat()); };
    if (wheatOnBoard() > WHEAT_THAT_MAY_STAY)
        co_await setArrowToItemAndAwait(harvestedWheat(), MoveType::CellConsumeContent, wheatOnBoard());
    // setArrowToItemAndAwait may have skipped the lesson. Without this test, a lesson that is over
    // could repeat its step, or log and finish once more.
    if (isFinished()) co_return;
    if (wheatOnBoard() > WHEAT_THAT_MAY_STAY) co_return performStepAgain(); // It was carried away, or has grown again.
    FirstSession::logFirstSessionStep(FirstSessionEvent::claim_crops_tier_5);
    finish();
}

Task<> Tutorial_FirstProduceItems::setArrowToItemAndAwait(const MergeItem* item, MoveType awaitForMove, int itemsCount)
{
    const auto batch = utilities().findBatchOfNearestCellsWithItem(wheat, item, itemsCount);
    if (!batch || batch->empty()) {
        logError("Batch of nearest cells with item not was found!");
        co_return skip();
    }
    std::vector<MergePoint> points;
    // The contents are noted now, because the cells change while the player collects. They later
    // tell the wheat that got an arrow from wheat that came after it.
    std::vector<Own<MergeCellContent>> pointedAt;
    for (const auto& cell : *batch) {
        points.push_back(cell->coordinates);
        pointedAt.push_back(cell->content());
        // The arrows run side by side and nobody waits for them; the loop at the end decides when
        // the collecting is done.
        forget(
            mergeMap().itemArrow(cell, MoveType::CellClicked, stepContext(), {.type = ArrowType::ItemWithoutPointer}));
    }
    const auto move = utilities().getGameMoveForContentInteraction(points.front(), false, points);
    if (!move) co_return skipForLackOfMove();
    co_await waitForOtherFlows();
    co_await inStep(mergeMap().focusCameraOnMove(move));

    // The content is sought among all the noted ones, not just its own cell's. Two pieces of wheat
    // that swap places still count as lying there, while an emptied or refilled cell counts as
    // taken.
    const auto isTaken = [&](const Own<MergeCell>& cell) { // New wheat may lie there by now, without an arrow.
        return std::ranges::find(pointedAt, cell->content()) == pointedAt.end();
    };
    // Collecting other things counts too, but it mustn't bring the camera back while the wheat still lies there.
    const auto isEnough = [&](int moves) {
        return moves >= itemsCount && utilities().findItemsCountOfNearestCells(item) <= WHEAT_THAT_MAY_STAY;
    };
    // With 3 pieces, three moves end the wait if little enough wheat is left. It also ends after
    // fewer moves when all three are gone from the noted cells, and waitCropsCollected then counts
    // the board again. Both tests come before the first wait, so wheat taken during the camera
    // flight doesn't leave the step waiting for another move.
    for (int moves = 0; !isEnough(moves) && !std::ranges::all_of(*batch, isTaken); ++moves)
        co_await inStep(mergeMap().waitForMoveEnd(stepContext(), awaitForMove));
}

}
