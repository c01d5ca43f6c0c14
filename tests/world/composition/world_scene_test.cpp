/*
 * Checks how the scenes of the worlds open, replace one another and start their routes. A test
 * usually notes something of the present scene, asks for another one and calls waitForNextScene(),
 * which first sees the old scene go and then waits for the new one. Routes left on a world before
 * its scene opens show whether its launch has come as far as running them. The remaining cases
 * cover pauses during a loading, the condition for asking about notifications and a board without
 * a HUD.
 */
#include "kit/world_test.h"

#include "engine/scene/frame_loop.h"
#include "popups/spare/interstitial_viewer.h"
#include "shell/routes/push_permission_route.h"
#include "shell/spare/in_work_pop_up.h"
#include "shell/startup/load_game.h"
#include "shell/tools/sound_manager.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/composition/choose_level_scene.h"
#include "world/composition/iso_merge_level_scene.h"
#include "world/composition/merge_world_controller.h"
#include "world/composition/merge_world_renderer.h"
#include "world/composition/merge_world_root.h"
#include "world/composition/second_level_scene.h"
#include "world/iso/iso_input.h"

namespace quarrytide {

namespace {

struct WorldScene : WorldTest {
    void waitForNextScene()
    {
        // Must be called while the old scene still stands, because its going is what is waited for
        // first. Without that step waitForScene() could be satisfied by the scene about to be
        // left.
        const Ref<GameScene> old = scene();
        ASSERT_TRUE(waitUntil([&] { return !old; }));
        ASSERT_TRUE(waitForScene());
    }
    // The flag is raised when the world's launch routes have run.
    static void leaveRouteFor(const Own<IMergeWorldController>& world, bool& hasRun)
    {
        // The empty first member is a token that nobody cancels. The route keeps a reference to
        // hasRun, so the flag must live until the route has run.
        as<MergeWorldController>(world)->pendingRoutes.push({{}, [&hasRun] {
                                                                 hasRun = true;
                                                                 return finishedTask();
                                                             }});
    }
    static Vector2 camera() { return world()->worldRenderer->isoInput->getCameraPosition(); }
};

TEST_F(WorldScene, TheGameOpensOnTheMainIsland)
{
    enterWorld();
    wait(1);
    EXPECT_EQ(world()->sceneName(), "ChooseLevelScene");
    EXPECT_EQ(MergeWorldSceneBase::getGameRunnerFromActiveScene()->currentTableId(), "main");
    EXPECT_EQ(camera(), Vector2(13, 3));
    EXPECT_EQ(SoundManager::currentBackgroundMusic(), AudioClip("MusicMainWorld"));
    EXPECT_EQ(InterstitialViewer::getCurrentEvent()->id, "table-main");
    screenshot("new player");

    InWorkPopUp::create(world(), {});
    wait(1);
    EXPECT_TRUE(world()->worldRenderer->isoInput->isPopUpOpen);
}

TEST_F(WorldScene, ReopeningRunsTheTaskAndTheCustomRouteAndEndsTheOldGame)
{
    enterWorld();
    // The owning pointer keeps the runner's memory, so isDestroyed() can still be asked after the
    // change of scene. The plain Ref to the queue only watches and turns false when the queue
    // goes.
    const Own<MergeGameRunner> oldGame = world()->manager;
    const Ref<RoutesLocker> oldQueue = world()->lockerRoutes;
    bool hasLaunched = false;
    leaveRouteFor(ChooseLevelScene::world(), hasLaunched);
    std::vector<std::string> steps;
    const auto params = make<ChooseLevelScene::Params>();
    params->customRoute = [&](Ref<ChooseLevelScene> shown) { steps.push_back(shown->manager->currentTableId()); };
    ChooseLevelScene::openSceneCustom(params, LoadingTaskV2::create("first", [&] { steps.push_back("task"); }));
    // Planned on the old queue after the opening was requested. It must not hold up the change of
    // scene.
    oldQueue->addPlanActionLastAsync("never", [] { return finishedTask(); });
    waitForNextScene();
    wait(1);
    // The loading task runs before the custom route, and the route already gets a scene whose
    // table is loaded.
    EXPECT_THAT(steps, testing::ElementsAre("task", "main"));
    EXPECT_TRUE(hasLaunched);
    EXPECT_TRUE(oldGame->isDestroyed());
    EXPECT_FALSE(oldQueue) << "Its flows wait for ever";
    // Exactly one root means that the old world was taken down and not left beside the new one.
    EXPECT_EQ(SceneTree::componentsInScenes<MergeWorldRoot>().size(), 1);
}

TEST_F(WorldScene, TheSecondWorldGreetsOnlyAfterItsTutorialAndIsReopenedAsItself)
{
    enterWorld();
    bool hasLaunched = false;
    leaveRouteFor(SecondLevelScene::world(), hasLaunched);
    SecondLevelScene::openSceneCustom(make<SecondLevelScene::Params>());
    waitForNextScene();
    wait(2);
    EXPECT_EQ(camera(), Vector2(1, -5));
    // Two seconds after the opening the route is still held back, and marking the tutorial as
    // finished is what releases it.
    EXPECT_FALSE(hasLaunched);
    TutorialManager::Instance().TutorialFirstLaunchSecondWorld->markAsFinished();
    wait(1);
    EXPECT_TRUE(hasLaunched);

    // No scene is named here, so the current one has to know how to open itself again. The new
    // log-in below must come back to it as well.
    MergeWorldSceneBase::openCurrentScene();
    waitForNextScene();
    EXPECT_EQ(world()->sceneName(), "SecondLevelScene");
    logInAgain();
    EXPECT_EQ(world()->sceneName(), "SecondLevelScene");
}

TEST_F(WorldScene, AShortPauseAtAnyMomentOfALoadingDoesNoHarm)
{
    enterWorld();
    LoadGame::reloadGame();
    const Ref<GameScene> old = scene();
    // The condition itself pauses and resumes the game, so a short pause falls on each check until
    // the old scene is gone and the loading is over.
    EXPECT_TRUE(waitUntil([&] {
        FrameLoop::pause(true);
        FrameLoop::pause(false);
        return !old && !LoadingScene::IsInteractiveLoadingActive();
    }));
    EXPECT_TRUE(MergeWorldSceneBase::getGameRunnerFromActiveScene());
}

TEST_F(WorldScene, NothingOpensWhileTheTimeIsNotValid)
{
    logIn();
    EXPECT_EQ(ChooseLevelScene::createOpenSceneTask()->getChildTasks().size(), 2);
    // A pause makes the time invalid. The task made now has no children, so running it would open
    // nothing.
    FrameLoop::pause(true);
    EXPECT_THAT(ChooseLevelScene::createOpenSceneTask()->getChildTasks(), testing::IsEmpty());
}

TEST_F(WorldScene, NotificationsAreAskedForOnlyOfPlayersWhoStay)
{
    // The player begins one point of experience short of being asked, and gainExperience(1) below
    // supplies it.
    enterAt(4, 399);
    const auto isAsked = [](bool freshStart) {
        MiniRouteParams params;
        params.freshStart = freshStart;
        PushMiniRoute::miniRoute(world(), params);
        return world()->lockerRoutes->isPlanned("PushRoute_miniRoute_checkPushPermissions");
    };
    // With the queue blocked, a planned route stays in it, where isPlanned() can find it, and does
    // not run off at once.
    world()->block(world()->context, "The test looks at the queue");
    EXPECT_FALSE(isAsked(false));
    gainExperience(1);
    // The fresh start has to be tried before the last case. A route once planned stays in the
    // blocked queue and would make this check see it too.
    EXPECT_FALSE(isAsked(true));
    EXPECT_TRUE(isAsked(false));
}

TEST_F(WorldScene, TheBoardAlsoOpensWithoutAHud)
{
    enterWorld();
    IsoMergeLevelScene::openScene(ChooseLevelScene::world());
    waitForNextScene();
    EXPECT_EQ(as<IsoMergeLevelScene>(scene())->manager->currentTableId(), "main");
    EXPECT_FALSE(find("HUD"));
    screenshot("board");
}

}

}
