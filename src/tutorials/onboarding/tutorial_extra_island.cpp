/*
 * Runs a two-step lesson that points the player to one fixed island. canStartTutorial decides
 * whether the lesson is due and may close it for good. Step 0 shows a message, opens the island
 * for touch and waits for a tap, which finishes the lesson there and then. Step 1 is for the case
 * that the message has moved the tutorial on instead, and tries to unlock the island itself.
 */
#include "tutorials/onboarding/tutorial_extra_island.h"

#include "board/controllers/i_experience_lock_controller.h"
#include "board/game/content_of.h"
#include "board/game/merge_clouds_logic.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "engine/core/log.h"
#include "engine/input/collider.h"
#include "services/analytics/first_session_event.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/board_view/cloud_info_widget.h"
#include "world/board_view/cloud_item.h"
#include "world/board_view/cloud_renderer.h"
#include "world/board_view/cloud_widget.h"
#include "world/board_view/fog_destruction_pointer.h"
#include "world/board_view/table_content_renderer.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

Tutorial_ExtraIsland::Tutorial_ExtraIsland()
    : TutorialBase(tutorialId())
{
}

Own<TutorialProgress> Tutorial_ExtraIsland::tutorialId()
{
    return TutorialManager::Instance().TutorialExtraIsland;
}

bool Tutorial_ExtraIsland::canStartTutorial()
{
    const auto runner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    if (!isDue(*tutorialId()) || !runner) return false;
    const auto locks = runner->getController<IExperienceLockController>();
    // This check has a side effect: with 3 or fewer extra islands still locked the lesson is
    // marked as finished, with 4 it can still start. It stands before the test of free cells, so a
    // roomy board doesn't keep the lesson open.
    if (locks->lockedExtraIslands().value().size() <= FEW_ISLANDS_LEFT) {
        islandBought();
        return false;
    }
    // A board with 20 free cells qualifies, one with 21 doesn't.
    return runner->mergeMechanics->onFreeCellsChange.value() <= TargetMinCells && !locks->isLocked(FogZone6ID);
}

void Tutorial_ExtraIsland::islandBought()
{
    TutorialProgress& progress = *tutorialId();
    // A running lesson is left to end through its own steps, and a finished one isn't marked
    // twice.
    if (progress.currentStatus != TutorialCurrentStatus::Running && !progress.isFinished()) progress.markAsFinished();
}

void Tutorial_ExtraIsland::onStart()
{
    takeOverScene();
    appendMessages();
}

Task<> Tutorial_ExtraIsland::waitForIslandClick()
{
    const auto renderer = gameRunner().tableRenderer()->getCloudRenderer(TargetExtraIsland);
    if (!renderer) {
        logError("ExtraIsland with that id is not found!");
        co_return skip();
    }
    // An island that the player has bought has no offer left to tap.
    if (mergeMap().cloudsLogic().isZoneCleared(TargetExtraIsland)) co_return finish();
    const Ref<CloudWidget> island = renderer->widget;
    const auto cell = mergeMap().mergeMechanics().findNearestCell(island->centerMergePoint());
    if (!contentOf(cell)) {
        logError("Target cell or its content was null!");
        co_return skip();
    }

    showNextMessage(ExtraIslandTutorialInfos::CheckOutExtraIsland);
    makeTouchable(*island);
    mergeMap().showMaskForClick(stepContext(), cell, defaultMaskSize);
    // The wait for the tap is set up before the camera flight is awaited, so that a tap made while
    // the camera still moves can count.
    const auto tapped = mergeMap().waitForMoveEnd(stepContext(), MoveType::ExtraIslandClicked);
    co_await inStep(mergeMap().focusCameraOnPoint(island->center + Vector3(-9, 4.5f, 0)));
    if (co_await inStep(tapped)) finish();
}

void Tutorial_ExtraIsland::makeTouchable(const CloudWidget& island)
{
    // The island can be tapped on its pointer or on the cell of one of its clouds, so both ways
    // are opened.
    island.cloudInfo->extraIslandPointer->object()->component<Collider>()->setEnabled(true);
    for (const auto& cloud : island.clouds) mergeMap().activateCell(stepContext(), cloud->mergePointPos());
}

// The message has led on without a tap on the island.
Task<> Tutorial_ExtraIsland::offerIsland()
{
    MergeCloudsLogic& clouds = mergeMap().cloudsLogic();
    // The cloud is looked up before the tutorial moves on, and the unlock is tried last. An
    // unknown id gives null, and then only the unlock is left out.
    const TableCloudInfo* island = clouds.getCloudInfo(TargetExtraIsland);
    moveToNextStep();
    if (island) clouds.tryUnlockCloud(*island);
    co_return;
}

void Tutorial_ExtraIsland::onTutorialFinished()
{
    FirstSession::logFirstSessionStep(FirstSessionEvent::close_extra_island_tutorial);
}

}
