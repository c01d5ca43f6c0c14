/*
 * Runs a merge board as a scene of its own, from loading to teardown. The loading task stores the
 * world controller in the scene before it calls the caller's callback. The before-start task then
 * waits until a single world root is left, creates the runner from that controller, connects it to
 * the animation and the input, and starts the game.
 */
#include "world/composition/iso_merge_level_scene.h"

#include "board/game/i_merge_world_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/model/merge_table.h"
#include "board/tables/i_merge_table_controller.h"
#include "engine/scene/scene_tree.h"
#include "shell/startup/loading_scene.h"
#include "world/composition/merge_world_root.h"
#include "world/iso/iso_merge_basic_animation.h"
#include "world/iso/merge_user_input.h"

namespace quarrytide {

void IsoMergeLevelScene::openScene(Own<IMergeWorldController> world)
{
    LoadingScene::executeLoadingTaskInteractive(
        "MergeLocation_Main::openScene", LoadingScene::Style::Loading, getLoadingTask(world));
}

Own<ILoadingTaskV2> IsoMergeLevelScene::getLoadingTask(
    Own<IMergeWorldController> world, Callback<IsoMergeLevelScene> sceneCallback)
{
    return getOpenSceneLoadingTask<IsoMergeLevelScene>([=](Ref<IsoMergeLevelScene> scene) {
        scene->init(world);
        if (sceneCallback) sceneCallback(scene);
    });
}

Own<ILoadingTaskV2> IsoMergeLevelScene::getBeforeStartLoadingTask()
{
    return LoadingTaskV2::create("delayAndContinueInit", [self = Ref(this)] { return self->delayAndContinueInit(); });
}

Task<> IsoMergeLevelScene::delayAndContinueInit()
{
    co_await frames(2);
    while (SceneTree::componentsInScenes<MergeWorldRoot>().size() > 1) co_await nextFrame(); // The last world fades.
    // The runner is built from worldController, so init() must have run before this task gets
    // here.
    manager = MergeGameRunner::create(worldController);
    mergeAnimation->setParentScene(this);
    manager->table->refreshCellPositions(manager->tableController->mapInfo());
    manager->setAnimation(mergeAnimation);
    manager->setUserInput(userInput);
    co_await manager->startGame();
    // Touches are tracked only once startGame() has finished, so that the player can't act on a
    // half-started board.
    userInput->startTrackingTouch();
    co_await frames(2);
}

void IsoMergeLevelScene::onStartFullyVisible()
{
    GameScene::onStartFullyVisible();
    manager->performInitialActions();
}

void IsoMergeLevelScene::paused(bool pause)
{
    // A resume can arrive while delayAndContinueInit() still waits, when there is no runner yet.
    // Going into a pause needs no work here.
    if (!pause && manager) manager->onGameResume();
}

void IsoMergeLevelScene::disabled()
{
    if (manager) manager->destroy();
    userInput->destroy();
    mergeAnimation->destory();
}

}
