/*
 * Checks what a reload does to the world still on screen, to its pop-ups and to the world that
 * follows. The tests enter a world, start something there, call LoadGame::reloadGame() and look at
 * the stretch before the next scene is ready. In that stretch touches, saves and requested pop-ups
 * must come to nothing, while a flow that waits on a pop-up must still end. Whatever is needed
 * after the reload, such as a button's position, is taken beforehand, because the old scene goes
 * away with its objects.
 */
#include "backend/player/api.h"
#include "board/game/merge_game_runner.h"
#include "engine/input/pointer.h"
#include "kit/world_test.h"
#include "shell/messages/info_pop_up.h"
#include "shell/settings/settings_pop_up.h"
#include "shell/startup/load_game.h"
#include "shell/startup/loading_scene.h"
#include "shell/widgets/gg_button.h"

namespace quarrytide {
namespace {

using ReloadingWorld = WorldTest;

TEST_F(ReloadingWorld, TakesNoTouchesAndOpensNoPopUpsWhileItStillShows)
{
    enterAt(3, 0);
    // Kept as plain coordinates, since the button goes with its scene. The last tap uses the same
    // point on the new world's button.
    const Vector2 settings = Spot(world()->settingsButton->object()).point;
    int clicks = 0, fills = 0;
    world()->settingsButton->signalOnClick.AddListener(scene(), [&] { ++clicks; });
    // No frame is stepped between this request and the reload, so the reload meets a pop-up that
    // has not been filled yet.
    PopUp::openPopUp<SettingsPopUp>(scene(), [&](Ref<SettingsPopUp>) { ++fills; });

    LoadGame::reloadGame();
    tap(settings);
    ASSERT_TRUE(waitForScene());
    EXPECT_EQ(clicks, 0);
    EXPECT_EQ(fills, 0);

    // The same tap now opens the settings, so the zero counts above cannot come from a tap that
    // missed the button.
    tap(settings);
    EXPECT_TRUE(waitUntil([] { return static_cast<bool>(only<SettingsPopUp>()); }));
}

TEST_F(ReloadingWorld, ForgetsAPressThatBeganBefore)
{
    enterAt(3, 0);
    int clicks = 0;
    world()->settingsButton->signalOnClick.AddListener(scene(), [&] { ++clicks; });
    press(world()->settingsButton->object());
    LoadGame::reloadGame();
    letGo();
    ASSERT_TRUE(waitForScene());
    EXPECT_EQ(clicks, 0);
}

TEST_F(ReloadingWorld, SavesItsBoardNoMoreWhenADialogEndsOnIt)
{
    enterAt(3, 0);
    LoadGame::reloadGame();
    // Empties the record of actions, so that the check below sees only what onDialogFinished()
    // adds.
    takeActions();
    world()->onDialogFinished();
    EXPECT_THAT(takeActions(), testing::IsEmpty());
    ASSERT_TRUE(waitForScene());
}

// A change of language opens the world again without a log-in. A long pause may come at any moment of that.
TEST_F(ReloadingWorld, KeepsItsManagersForALoadingThatIsUnderWay)
{
    enterAt(3, 0);
    // The reload cuts in 0, 10 or 25 frames after the loading was started, so it meets the loading
    // at different stages.
    for (const int frames : {0, 10, 25}) {
        SCOPED_TRACE(frames);
        const auto oldPlayer = Api::Instance().currentPlayer();
        LoadingScene::executeLoadingTaskInteractive(
            "Again", LoadingScene::Style::Loading, MergeWorldSceneBase::getCurrentSceneOpenTask());
        step(frames);
        LoadGame::reloadGame();
        ASSERT_TRUE(waitUntil([] { return !LoadingScene::IsInteractiveLoadingActive(); }, 60));
        EXPECT_TRUE(world() && world()->manager->isOpen());
        // A different player object shows that the reload did log in anew and that the interrupted
        // loading did not simply run to its end.
        EXPECT_NE(Api::Instance().currentPlayer(), oldPlayer);
    }
}

// Neither a pop-up nor its flow may meet the old scene without its managers.
TEST_F(ReloadingWorld, LosesItsPopUpsAtOnceAndTheirFlowsGoOnWhenItIsGone)
{
    enterAt(3, 0);
    for (const bool isClosing : {false, true}) {
        SCOPED_TRACE(isClosing ? "closing" : "open");
        const auto old = scene();
        const auto flow = PopUp::show<InfoPopUp>(old);
        wait(1);
        // hide() only begins the closing, so in this pass the reload meets a pop-up that is
        // halfway out.
        if (isClosing) only<InfoPopUp>()->hide();

        LoadGame::reloadGame();
        EXPECT_FALSE(only<InfoPopUp>());
        // The flow ends with an empty result. The next line shows that the old scene was already
        // gone when it did.
        EXPECT_FALSE(finish(flow));
        EXPECT_FALSE(old);
        ASSERT_TRUE(waitForScene());
    }
}

// The next world's buttons exist long before they lead anywhere. A pop-up has lowered the loading screen here.
TEST_F(ReloadingWorld, KeepsItsSuccessorOutOfReachUntilThatShows)
{
    enterAt(3, 0);
    const Vector2 settings = Spot(world()->settingsButton->object()).point;
    for (const bool isLowered : {false, true}) {
        SCOPED_TRACE(isLowered ? "after a pop-up" : "as it comes");
        expectError("authenticate no player returned");
        if (isLowered) backend.fail("/api/authenticate/", FaultKind::Refuse);
        LoadGame::reloadGame();
        // The old world has to vanish first, or the wait for a world further down would be met by
        // the old one.
        ASSERT_TRUE(waitUntil([] { return !world(); }));
        if (isLowered) {
            ASSERT_TRUE(waitUntil([] { return static_cast<bool>(only<PopUp>()); }, 60));
            // The server must answer again before the pop-up is closed, because the loading goes
            // on from there and needs the log-in.
            backend.mend("/api/authenticate/");
            only<PopUp>()->hideInitiated();
        }
        ASSERT_TRUE(waitUntil([] { return static_cast<bool>(world()); }));
        // Looks at each frame from the world's creation to the end of the loading: what a touch
        // would hit at the button's place must belong to the loading scene.
        for (; LoadingScene::IsInteractiveLoadingActive(); step()) {
            const auto touched = Pointer::under(settings);
            ASSERT_TRUE(touched && touched->componentInParents<LoadingScene>());
        }
        ASSERT_TRUE(waitForScene());
    }
}

}
}
