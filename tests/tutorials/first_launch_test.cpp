/*
 * Plays the first lesson of a new game from the first merge to the opening of Fog-Zone-2, and then
 * interrupts it by kills, a new log-in, random gestures and a failing reset. The tests compare the
 * stored step, the items on the board and the number of reset requests that reached the backend. A
 * kill in step 0 lets the lesson go on, whereas a kill in a later step makes the game reset and
 * begin anew. The last two tests start from progress stored under another lesson's id.
 */
#include "kit/lesson_test.h"

#include "board/game/merge_clouds_logic.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics_input_handler.h"
#include "board/model/items_list.h"
#include "board/tables/i_merge_table_controller.h"
#include "board/view/iso_merge_cell.h"
#include "engine/input/collider.h"
#include "kit/scripted_player/scripted_player.h"
#include "services/analytics/statistics2.h"
#include "shell/startup/load_game.h"
#include "shell/tween/tweenable.h"
#include "world/board_view/tiles.h"
#include "world/composition/merge_world_root.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/iso/merge_user_input.h"
#include "world/task_icons/task_icons_list_view.h"

#include <fmt/format.h>

#include <random>

namespace quarrytide {

namespace {
using Kind = ScreenHint::Kind;

// Keeps the names of the first-session steps in the order in which they are logged, without those
// that begin with "SkippedTo_". It hears only what is logged after it was added to Statistics2.
struct Funnel final : IStatisticsProvider {
    std::vector<std::string> milestones;

    void logFirstSessionStep(int, const std::string& name, int64_t) override
    {
        if (!name.starts_with("SkippedTo_")) milestones.push_back(name);
    }
};

class FirstLaunch : public LessonTest {
protected:
    static constexpr auto lesson = "FirstLaunch";

    FirstLaunch() { withTasks = true; }

    static size_t onBoard(const std::string& key)
    {
        return runner().tableController->getItemLocations(ItemListBuilder::getItemBySerializationId(key)).size();
    }
    void followUpToStep(int step)
    {
        // The step is read again after the wait, because it may have moved on meanwhile and one
        // more hint would lead too far. The hints come at steps 0, 2, 3, 4, 6 and 8, so the loop
        // ends at the wanted step or at a later one. It does nothing if the step is reached
        // already.
        while (storedStep(lesson) < step)
            if (waitForHint(); storedStep(lesson) < step && followHint().kind == Kind::Dialog) followDialog();
    }
    // Gives the stored state of a lesson that was begun and never completed. The doubled braces
    // are fmt's way to write single ones; only the two plain pairs take the id and the step.
    static std::string withStoredStep(const char* id, int step)
    {
        return fmt::format(R"({{"mergeData": {{"tutorialStatuses": {{"completedTutorials":
            [{{"tutorialId": "{}", "timesCompleted": 0, "recordedProgression": {}}}]}}}}}})",
            id, step);
    }
    // Three unmerged mayors together with step 0 show that the board was reset as well as the
    // lesson. The message may take up to 60 seconds, as the world can load more than once before
    // it appears.
    void expectFirstStep()
    {
        ASSERT_TRUE(waitUntil([] { return message() == "Initial"; }, 60));
        ASSERT_TRUE(waitForScene());
        EXPECT_EQ(storedStep(lesson), 0);
        EXPECT_EQ(onBoard("mayor-hero:0"), 3);
    }
    // The requests add up over kills within a test, so a test with several resets has to compare
    // with a running count.
    size_t resets() { return backend.requests(resetRoute).size(); }

    static constexpr auto resetRoute = "/api/reset-progress/";
};

TEST_F(FirstLaunch, LeadsFromTheFirstMergeToTheFirstOpenedZone)
{
    enterWorld();
    const auto funnel = make<Funnel>();
    Statistics2::addProvider(funnel);
    const auto world = as<MergeWorldSceneBase>(scene());
    EXPECT_LT(world->uiPanel1->getAlphaWidget(), 0.1f) << "The HUD shows and goes again";
    // Everything is checked before followHint, which carries the step out and thereby changes the
    // message and the stored step. The list of tasks has to stay hidden at each of these hints.
    const auto expectHint = [&](Kind kind, const std::string& shownMessage, int step, const std::string& name) {
        EXPECT_EQ(waitForHint().kind, kind) << name;
        EXPECT_EQ(message(), shownMessage);
        EXPECT_EQ(storedStep(lesson), step) << name;
        EXPECT_FALSE(world->tasksList->object()->active()) << name;
        followHint(name);
    };

    expectHint(Kind::Hand, "Initial", 0, "hats");
    expectHint(Kind::ContinueButton, "ItsMeMayor", 0, "mayor");
    followDialog();
    expectHint(Kind::Hand, "Tier0", 2, "sprouts");
    expectHint(Kind::Hand, "Tier1", 3, "stalks");
    expectHint(Kind::Hand, "Tier2", 4, "ears");
    EXPECT_EQ(onBoard("wheat-crops-tutorial:3"), 1);
    expectHint(Kind::ArrowAtItem, "BuildNow", 6, "scooter");
    // The amount rises from 0 to 10 only with the dialog that follows the building.
    EXPECT_EQ(textOf("Population/Amount"), "0");
    followDialog();
    EXPECT_EQ(textOf("Population/Amount"), "10");
    EXPECT_FALSE(find("Coins"));
    expectHint(Kind::ArrowAtButton, "", 8, "fog");

    ASSERT_TRUE(waitUntil([] { return timesFinished(lesson) == 1; }));
    // Finishing sets the stored step back to 0. Whoever waits for a high step therefore has to
    // look at timesFinished too.
    EXPECT_EQ(storedStep(lesson), 0);
    EXPECT_TRUE(runner().cloudsLogic->isZoneCleared("Fog-Zone-2"));
    // Other milestones may be logged as well, and the order isn't checked.
    EXPECT_THAT(funnel->milestones,
        testing::IsSupersetOf({"merge_mayor_tier_1", "merge_crops_tier_1", "merge_crops_tier_2", "merge_crops_tier_3",
            "level_up_2", "first_launch_tutorial_finish"}));
    EXPECT_TRUE(find("Coins"));
    expectFreeGame();
}

TEST_F(FirstLaunch, AQuickPlayerMayMergeWhileTheCameraIsStillOnItsWay)
{
    enterWorld();
    followUpToStep(2);
    for (int step = 2; step <= 4; ++step) {
        ASSERT_TRUE(waitUntil([] { return ScreenHint::read().has_value(); }));
        const ScreenHint hint = *ScreenHint::read();
        // The drop goes straight to the input handler, without a gesture and without waiting for
        // the camera as a player's hand would.
        runner().mechanicsInputHandler->triggerDrop(hint.from, hint.to);
        ASSERT_TRUE(waitUntil([step] { return storedStep(lesson) > step; }));
    }
    EXPECT_EQ(timesFinished(lesson), 0);
}

TEST_F(FirstLaunch, RandomTapsAndDragsNeitherEndNorLockIt)
{
    enterWorld();
    std::mt19937 dice(1);
    const auto anywhere = [&] {
        // About 95 of 100 values fall between 0.2 and 0.8 of the width or height, so most gestures
        // hit the board rather than the edges.
        std::normal_distribution<float> aroundMiddle(0.5f, 0.15f);
        return Vector2{aroundMiddle(dice) * Screen::width(), aroundMiddle(dice) * Screen::height()};
    };
    for (int round = 0; round < 20 && storedStep(lesson) < 8; ++round) {
        for (int gesture = 0; gesture < 12; ++gesture) {
            if (dice() % 2)
                doubleTap(anywhere());
            else
                drag(anywhere(), anywhere(), 3);
            wait(0.15);
        }
        // Random gestures may finish the lesson themselves, and the stored step is then 0 again.
        // The loop's own condition wouldn't notice that, and followHint would wait for a hint that
        // never comes.
        if (storedStep(lesson) >= 8 || timesFinished(lesson) > 0) break;
        if (followHint().kind == Kind::Dialog) followDialog();
    }
    if (timesFinished(lesson) == 0) followUntilFinished(lesson);
    EXPECT_TRUE(runner().cloudsLogic->isZoneCleared("Fog-Zone-2"));
    EXPECT_EQ(onBoard("wheat-crops-tutorial:3"), 1);
    expectFreeGame();
}

TEST_F(FirstLaunch, TapsOnThePopulationBringOneExplanationAfterwards)
{
    enterWorld();
    followUpToStep(6);
    waitForHint();
    // Three taps during the lesson may not interrupt it, and together they bring a single
    // explanation once it is over.
    for (int taps = 0; taps < 3; ++taps) {
        tap("Population/Button");
        wait(0.6);
    }
    followUntilFinished(lesson);
    ScriptedPlayer(*this).clearTheView();
    EXPECT_EQ(timesFinished("PopulationTutorial"), 1);
}

TEST_F(FirstLaunch, AShortPauseLeavesTheCameraBlocked)
{
    enterWorld();
    waitForHint();
    runner().onGameResume();
    EXPECT_TRUE(runner().userInput->isCameraBlocked());
}

// ---- Coming back ----------------------------------------------------------------------------------------------------

TEST_F(FirstLaunch, AfterAKillInTheFirstStepTheMayorIsStillThere)
{
    enterWorld();
    // The hats are merged, but the stored step is still 0, so the return leads to the mayor's
    // message without a reset.
    followHint();
    wait(1);
    killGame();
    enterWorld();
    waitForHint();
    EXPECT_EQ(message(), "ItsMeMayor");
    followUntilFinished(lesson);
    EXPECT_EQ(resets(), 0);
    EXPECT_TRUE(runner().cloudsLogic->isZoneCleared("Fog-Zone-2"));
}

TEST_F(FirstLaunch, AfterAKillInALaterStepTheGameBeginsAnew)
{
    enterWorld();
    size_t kills = 0;
    for (const int reached : {1, 4, 6, 8}) {
        SCOPED_TRACE(reached);
        followUpToStep(reached);
        step(2);
        killGame();
        launch();
        expectFirstStep();
        // Each round kills once and has to add exactly one reset. The next round then starts from
        // step 0 again.
        EXPECT_EQ(resets(), ++kills);
    }
}

TEST_F(FirstLaunch, ANewLogInHalfWayBeginsAnewToo)
{
    enterWorld();
    followUpToStep(3);
    LoadGame::reloadGame();
    expectFirstStep();
    followUntilFinished(lesson);
    expectFreeGame();
}

TEST_F(FirstLaunch, GoesOnWithItsStepWhenTheResetFails)
{
    enterWorld();
    followUpToStep(3);
    killGame();
    // The fault is set while the game is down, so that it meets the reset sent at the next start.
    // "Tier1" belongs to step 3, which shows that the lesson kept its place.
    backend.fail(resetRoute, FaultKind::Drop);
    enterWorld();
    ASSERT_TRUE(waitUntil([] { return message() == "Tier1"; }, 120));
    followUntilFinished(lesson);
    EXPECT_TRUE(runner().cloudsLogic->isZoneCleared("Fog-Zone-2"));
    expectFreeGame();
}

TEST_F(FirstLaunch, CountsAsLearntWhenItLeavesThePlayerNothingToDo)
{
    // The error is announced before it occurs, as it is part of what the test wants.
    expectError("The tutorial FirstLaunch leaves the player nothing to do in step 3");
    enterWorld();
    followUpToStep(3);
    waitForHint();
    // Without their colliders the tiles take no touch, so the merge that step 3 asks for can't be
    // made. The lesson has to notice this within the 12 seconds below.
    for (const auto& tile : as<MergeWorldSceneBase>(scene())->worldRoot->tiles->getCells())
        tile->collider()->setEnabled(false);
    wait(12);
    EXPECT_EQ(timesFinished(lesson), 1);
    expectFreeGame();

    ScriptedPlayer scripted(*this);
    scripted.playUntil([] { return ScriptedPlayer::isOpen("Fog-Zone-2"); }, 1);
    EXPECT_EQ(resets(), 0);
}

TEST_F(FirstLaunch, ResetsWhoeverLeftTheRetiredOnboardingEarly)
{
    // Step 14 is the last that still leads to a reset; the test below starts one step further, at
    // 15, and is spared it.
    enterWorld(withStoredStep("How-To-Play", 14));
    expectFirstStep();
    EXPECT_EQ(resets(), 1);
}

TEST_F(FirstLaunch, IsSparedToWhoeverGotFarInTheRetiredOnboarding)
{
    enterWorld(withStoredStep("How-To-Play", 15));
    EXPECT_TRUE(waitUntil([] { return timesFinished(lesson) == 1; }));
    EXPECT_EQ(resets(), 0);
    // The three mayors still lie unmerged, so the lesson was counted as finished without being
    // played.
    EXPECT_EQ(onBoard("mayor-hero:0"), 3);
}
}

}
