/*
 * Polls a running tutorial and makes it give up when the player is restricted and has nothing
 * useful to press. Each look asks whether the tutorial holds the player, whether something else
 * covers the scene, and whether a target of the tutorial can be reached. Only an unbroken run of
 * failed looks leads to giveUp(); the watch ends quietly once the tutorial is finished.
 */
#include "tutorials/framework/dead_end_watch.h"

#include "board/game/merge_game_runner.h"
#include "engine/core/log.h"
#include "engine/core/waits.h"
#include "engine/input/pointer.h"
#include "engine/scene/camera.h"
#include "popups/dialogs/main_dialog_viewer.h"
#include "shell/scenes/loading_overlay.h"
#include "tutorials/board/players_reach.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_base.h"
#include "tutorials/framework/tutorial_common.h"
#include "tutorials/framework/tutorial_progress.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/iso/merge_user_input.h"

#include <fmt/format.h>

#include <algorithm>

namespace quarrytide {

Task<> DeadEndWatch::watch(Own<TutorialBase> tutorial)
{
    constexpr int looksInVain = 20;
    constexpr double betweenLooksMs = 500;
    for (int looks = 0; looks < looksInVain;) {
        co_await delay(betweenLooksMs);
        if (tutorial->isFinished()) co_return;
        // The count stays as it is here: a held pointer neither adds a failed look nor clears the
        // earlier ones.
        if (Pointer::isDown()) continue; // The item that the player holds isn't where he could press it.
        const bool isHeld = isPlayerHeld(*tutorial) && tutorial->mergeMap().isMergeMapAvailable();
        // Twenty failed looks, 500 ms apart, make ten seconds. After 19 of them a single good look
        // sets the count back to 0. The order of the tests matters, because hasWayOn()
        // dereferences the game runner and so needs the available map that isHeld stands for.
        looks = isHeld && !isSceneCovered() && !hasWayOn(*tutorial) ? looks + 1 : 0;
    }
    logError(fmt::format("The tutorial {} leaves the player nothing to do in step {}",
        tutorial->tutorialProgress->tutorialId, tutorial->tutorialStep()));
    tutorial->giveUp();
}

bool DeadEndWatch::isPlayerHeld(TutorialBase& tutorial)
{
    return tutorial.tutorialProgress->isBlockingTutorial || tutorial.mergeMap().areAllCellsOff();
}

// Films, the store's sheet and the loading screen are scenes of their own.
bool DeadEndWatch::isSceneCovered()
{
    const auto world = as<MergeWorldSceneBase>(GameScene::activeScene());
    if (!world || world->isPopUpOpen.value() || world->dialogViewerWidget->isRunning()) return true;
    if (world->loading && world->loading->object()->active()) return true;
    // Whatever lies topmost at the centre of the camera's view tells who has the screen. If it
    // belongs to another object tree than the world's, the scene counts as covered.
    const auto top = Pointer::under(world->userInput->cam()->pixelRect().centre());
    return top && !top->isInside(*world->object());
}

bool DeadEndWatch::hasWayOn(TutorialBase& tutorial)
{
    const PlayersReach reach(*tutorial.mergeMap().gameRunner());
    return std::ranges::any_of(tutorial.common().targets(), [&](const auto& target) { return reach.hasButton(target); })
        || std::ranges::any_of(tutorial.mergeMap().targets(), [&](MergePoint point) { return reach.hasItemOn(point); });
}

}
