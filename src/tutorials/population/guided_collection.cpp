#include "tutorials/population/guided_collection.h"

#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/merge_cell.h"
#include "board/rules/merge_rules.h"
#include "engine/core/waits.h"
#include "features/population/population_auto_update.h"
#include "runtime/routes/routes_locker.h"
#include "runtime/subjects/subject_extensions.h"
#include "tutorials/board/merge_tutorial_utilities.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_progress.h"
#include "tutorials/widgets/mask_overlay.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/iso/merge_user_input.h"

#include <algorithm>

namespace quarrytide {

bool GuidedCollection::isGroupOnMap(const std::string& groupId)
{
    const auto runner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    return runner
        && std::ranges::any_of(runner->mergeMechanics->getCellsOccupiedByGroup(groupId),
            [&](const auto& cell) { return !runner->mergeRules().isBlockedContent(cell); });
}

// ---- Restrictions ---------------------------------------------------------------------------------------------------

// A flow that began meanwhile could move the camera away from the lit item, and another tutorial would lift this one's
// restrictions together with its own. The queue is held up to the end, because the HUD stays away that long.
Task<> GuidedCollection::takeTurnInQueue()
{
    const auto scene = mergeMap().scene;
    if (holdsQueue) {
        // The board is free between two items, and some of its pop-ups open without waiting for the queue.
        while (scene->isPopUpOpen.value()) co_await inStep(nextFrame());
        co_return;
    }
    const auto queue = scene->lockerRoutes;
    co_await inStep(queue->waitForUnblockPlanetList());
    queue->block(context(), tutorialProgress->tutorialId);
    holdsQueue = true;
}

void GuidedCollection::blockGame(Ref<ISubjectContext> lifetime)
{
    gameRunner().userInput->cutOffPress(); // A late release could collect the item before the lesson waits for that.
    mergeMap().blockAllPointers(lifetime, true);
    mergeMap().blockCameraMovement(lifetime);
    mergeMap().deactivateAllCells(lifetime);
    secondContext = SubjectExtensions::createChildContext(lifetime);
    mergeMap().blockSceneKeepMap(secondContext, true);
    maskContext = lifetime;
    showMask(true);
}

void GuidedCollection::showPopulation()
{
    secondContext->unsubscribeAll();
    const auto scene = mergeMap().scene;
    scene->hideAllItemsOnUiPanel(context());
    scene->populationAutoUpdate->object()->setActive(true);
}

void GuidedCollection::showMask(bool isShown)
{
    mergeMap().getMaskOverlay(maskContext)->object()->setActive(isShown);
}

// ---- Collecting -----------------------------------------------------------------------------------------------------

Task<bool> GuidedCollection::presentItem(Own<MergeCell> cell)
{
    const auto move = utilities().getGameMoveForContentInteraction(cell->coordinates);
    if (!move) {
        skipForLackOfMove();
        co_return false;
    }
    mergeMap().enforceMove(stepContext(), *move);
    showMask(true);
    mergeMap().showMaskForClick(stepContext(), cell, defaultMaskSize);
    co_await inStep(mergeMap().focusCameraOnMove(move, {0, 1.5f}));
    showPopulation();
    co_await inStep(realDelay(500));
    co_return true;
}

// A drag is no tap, and leaves the item where it is.
Task<> GuidedCollection::waitForTap(Own<MergeCell> cell)
{
    mergeMap().activateCell(stepContext(), cell->coordinates);
    co_await inStep(mergeMap().itemArrow(cell, MoveType::CellClicked, stepContext(),
        {.type = ArrowType::ItemAndPointer, .offset = {0, 50}, .condition = [cell] { return !cell->content(); }}));
}

// An error costs the lesson this one item.
Task<> GuidedCollection::collectOne(std::function<Own<MergeCell>()> choose)
{
    try {
        co_await collect(std::move(choose));
    } catch (const StepIsOver&) {
        throw;
    } catch (...) {
        if (!mergeMap().isMergeMapAvailable()) throw;
        logException(std::current_exception());
        moveToNextStep();
    }
}

// With an equal item left, the lesson is cancelled, since resting would leave the board locked. The next move begins it
// again.
Task<> GuidedCollection::collect(std::function<Own<MergeCell>()> choose)
{
    co_await inStep(realDelay(1500));
    co_await takeTurnInQueue();
    const auto cell = choose();
    if (!cell || gameRunner().mergeRules().isBlockedContent(cell)) co_return cancel();
    blockGame(stepContext());
    if (!co_await presentItem(cell)) co_return;
    if (!cell->content()) co_return moveToNextStep();

    const MergeItem* savedItem = cell->content()->item;
    co_await waitForTap(cell);
    showMask(false);
    mergeMap().deactivateCell(stepContext(), cell->coordinates);
    co_await inStep(realDelay(1000));
    utilities().findNearestCellWithItem(cell->coordinates, savedItem) ? cancel() : moveToNextStep();
}

}
