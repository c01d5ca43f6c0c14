/*
 * Leads the player through four steps: merging workers, dragging the result onto a building,
 * reading a message and tapping the worker. The steps share initialPoint, which the merge step
 * moves to the new worker, so that later searches settle on that one. Cells aren't carried from
 * step to step; each step looks its own up again and skips the tutorial when the worker is gone.
 * onStart finishes at once when the fog zone is no longer locked.
 */
#include "tutorials/features/tutorial_bonus_worker.h"

#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/items_list.h"
#include "board/model/merge_cell.h"
#include "board/model/merge_item.h"
#include "board/rules/controllers_extensions.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_controller.h"
#include "engine/core/per_run.h"
#include "engine/core/waits.h"
#include "tutorials/board/merge_tutorial_utilities.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_common.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/widgets/mask_overlay.h"
#include "world/board_view/table_content_renderer.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

Own<TutorialProgress> Tutorial_BonusWorker::tutorialId()
{
    return TutorialManager::Instance().TutorialBonusWorker;
}

MergePoint& Tutorial_BonusWorker::initialPoint()
{
    // The point belongs to the run and not to an instance, and it is returned by reference because
    // secureMerge writes to it.
    static PerRun<MergePoint> point{MergePoint{-4, 6}};
    return *point;
}

const MergeItem* Tutorial_BonusWorker::initialItem()
{
    return ItemListBuilder::getItem("bonus-worker", 3);
}

const MergeItem* Tutorial_BonusWorker::targetItem()
{
    return ItemListBuilder::getItem("bonus-worker", 4);
}

const MergeItem* Tutorial_BonusWorker::targetBuilding()
{
    return ItemListBuilder::getItem("chicken-animal-factory", 3);
}

bool Tutorial_BonusWorker::bonusWorkerItemOnMap()
{
    const auto runner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    // The runner is tested first, as the last condition dereferences it.
    return runner && !isPointIgnored(initialPoint())
        && !runner->tableController->getItemLocations(initialItem()).empty();
}

void Tutorial_BonusWorker::onStart()
{
    takeOverScene();
    appendMessages();
    if (!ControllersExtensions::isLockedZone(gameRunner(), FogZone15ID)) finish();
}

Task<> Tutorial_BonusWorker::performStepAction(int step)
{
    // Steps count from 0 to 3, in line with totalSteps; the default branch is step 3.
    switch (step) {
    case 0:
        return secureMerge();
    case 1:
        return dragWorkerOverItem();
    case 2:
        return firstBonusWorkerItem();
    default:
        return clickToSeeTime();
    }
}

Own<MergeCell> Tutorial_BonusWorker::findNearest(const MergeItem* item)
{
    return utilities().findNearestCellWithItem(initialPoint(), item);
}

// ---- The steps ------------------------------------------------------------------------------------------------------

Task<> Tutorial_BonusWorker::secureMerge()
{
    const auto move = utilities().getGameMove(initialPoint(), initialItem(), 3, nullptr, true);
    // On false there is no merge to hold the player to, so the step skips before it starts a wait
    // that might not end.
    if (!mergeMap().secureMerge(move, stepContext(), defaultMaskSize)) co_return skip();

    // The wait is requested before the camera moves and awaited after the message, so that a merge
    // made in between still counts.
    const auto merged = mergeMap().waitForMoveEnd(stepContext(), MoveType::CellMerge);
    co_await inStep(mergeMap().focusCameraOnMove(move));
    showNextMessage(BonusWorkerMessages::MergeWorker);
    const auto result = co_await inStep(merged);
    // The items of the result are read only after this check has confirmed that the merge gave the
    // target item.
    if (!isMergeResultValid(result, MoveType::CellMerge, targetItem())) co_return skip();
    // If the new worker lands on (-2, 7), findNearest searches from there instead of (-4, 6), and
    // a second worker elsewhere isn't preferred to it.
    initialPoint() = result->newItemsProduced.front()->coordinates;
    moveToNextStep();
}

Task<> Tutorial_BonusWorker::dragWorkerOverItem()
{
    const auto worker = findNearest(targetItem());
    const auto building = findNearest(targetBuilding());
    // The limit itself still passes: an offset of (6, 8) has length 10 and is accepted, while (7,
    // 8) is about 10.6 and skips.
    if (!worker || !building || Vector2(worker->coordinates - building->coordinates).length() > FARTHEST_BUILDING) {
        logError("Cell was null or object was too far away!");
        co_return skip();
    }
    // A finished building takes no worker. The game may have been closed right after the drop.
    if (MergeRules::isBuildingConstructed(building->content())) co_return moveToNextStep();

    // The building's cell is both the drop point and the one entry in mergeWith; the worker is the
    // piece that moves.
    const GameMoveInfo move{
        .pointA = worker->coordinates, .pointB = building->coordinates, .mergeWith = {building->coordinates}};
    co_await inStep(mergeMap().focusCameraOnMove(move));
    mergeMap().secureMerge(move, stepContext(), defaultMaskSize);
    showNextMessage(BonusWorkerMessages::UseWorker);
    co_await inStep(mergeMap().waitForMoveEnd(stepContext(), MoveType::BonusWorkerAssigned));
    co_await inStep(delay(PAUSE_AFTER_DROP));
    moveToNextStep();
}

Task<> Tutorial_BonusWorker::firstBonusWorkerItem()
{
    const auto worker = findNearest(targetItem());
    if (!worker) co_return skip();

    co_await inStep(
        mergeMap().focusCameraOnPoint(gameRunner().tableRenderer()->getCellIsoPosition(worker->coordinates)));
    mergeMap().mergeMechanics().hideSelectedCell();
    // No call here moves the tutorial on. The step hands the click signal of a new UI mask to the
    // message instead.
    showNextMessage(
        BonusWorkerMessages::FirstBonusWorkerItem, true, common().appendUIMask(stepContext())->signalOnClick);
}

Task<> Tutorial_BonusWorker::clickToSeeTime()
{
    const auto worker = findNearest(targetItem());
    if (!worker) co_return skip();
    const auto move = utilities().getGameMoveForContentInteraction(worker->coordinates);
    // A missing worker and a worker that offers no interaction are separate cases, and the second
    // has its own skip. Past this line the move may be dereferenced.
    if (!move) co_return skipForLackOfMove();

    mergeMap().allowPointersFor(stepContext(), SpecialItemType::BonusWorker);
    co_await inStep(mergeMap().focusCameraOnMove(move));
    mergeMap().activateCell(stepContext(), worker->coordinates);
    showNextMessage(BonusWorkerMessages::SeeWorkerTime);
    mergeMap().enforceMove(stepContext(), *move);
    mergeMap().showMaskForClick(stepContext(), worker, defaultMaskSize);
    co_await inStep(
        mergeMap().itemArrow(worker, MoveType::CellClicked, stepContext(), {.type = ArrowType::ItemAndNearPointer}));
    moveToNextStep();
}

}
