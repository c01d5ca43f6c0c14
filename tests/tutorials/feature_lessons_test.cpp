/*
 * Plays single lessons from their first hint to their end and checks what the player sees, what is
 * stored and that the game is free afterwards. Zones, level and legend are set first, because
 * playWithLessons builds the world from them; its arguments name the lessons and, if given, the
 * board as rows of letters. The tests then alternate between waiting for a hint, following it and
 * reading the state. Several kill the game in mid-lesson and play on, so the next hint shows where
 * the lesson resumes.
 */
#include "kit/lesson_test.h"

#include "board/game/i_fly_bonus_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/model/items_list.h"
#include "board/model/merge_cell_content.h"
#include "board/tables/i_merge_table_controller.h"
#include "board/view/pointer_button_click_handler.h"
#include "features/fly_bonus/fly_bonus_renderer.h"
#include "popups/contents/content_overview_pop_up.h"
#include "popups/discoveries/discoveries_pop_up.h"
#include "popups/item_help/factory_item_info_pop_up.h"
#include "tutorials/features/tutorial_community_building.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/widgets/tutorial_arrow.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/composition/merge_worlds_manager.h"
#include "world/iso/merge_user_input.h"
#include "world/overlays/level_overlay_widget.h"

namespace quarrytide {

namespace {
class FeatureLessons : public LessonTest {
protected:
    using Kind = ScreenHint::Kind;

    FeatureLessons()
    {
        const auto build = [](MergeCellContent& content) { content.tag = MergeCellContentTag::ConstructionDone; };
        // C and U are the same item and differ only in the function that sets ConstructionDone, so
        // the board "C..U" holds one building with that tag and one without.
        legend['C'] = {"community-buildings:0", build};
        legend['U'] = {"community-buildings:0"};
        legend['F'] = {"chicken-animal-factory:6", build};
    }
    // Counting starts at 2, so openZonesUpTo(4) adds the zones 2, 3 and 4, and a smaller number
    // than 2 adds none. It appends to openZones and has to be called before the world is entered.
    void openZonesUpTo(int last)
    {
        for (int zone = 2; zone <= last; ++zone) openZones.push_back("Fog-Zone-" + std::to_string(zone));
    }
    static size_t lying(const std::string& key)
    {
        return runner().tableController->getItemLocations(ItemListBuilder::getItemBySerializationId(key)).size();
    }
    void closePopUp()
    {
        tap("CloseButton");
        wait(1);
    }
    void killAndReturn()
    {
        killGame();
        playOn();
    }
    // Loads the island directly instead of tapping through the travel pop-up. The first wait lets
    // the load begin before waitForScene is asked. A failed ASSERT_TRUE leaves only this helper,
    // and the calling test runs on.
    void goToSecondIsland()
    {
        MergeWorldsManager::Instance().secondWorldLoad();
        wait(1);
        ASSERT_TRUE(waitForScene());
        wait(1);
    }
};

TEST_F(FeatureLessons, TheBonusWorkerIsMergedPutToWorkAndAskedForHisTime)
{
    openZonesUpTo(7);
    playWithLessons({"BonusWorker"});
    waitForHint();
    killAndReturn();
    // The rows stand in the order in which the lesson shows its steps. The name serves twice, as
    // the expected message and as the label for followHint. The kill above happens before any hint
    // was followed, so the list still begins with the merge.
    const std::pair<Kind, const char*> steps[] = {{Kind::Hand, "MergeWorker"}, {Kind::Hand, "UseWorker"},
        {Kind::ContinueButton, "FirstBonusWorkerItem"}, {Kind::ArrowAtItem, "SeeWorkerTime"}};
    for (const auto& [kind, name] : steps) {
        EXPECT_EQ(waitForHint().kind, kind);
        EXPECT_EQ(message(), name);
        followHint(name);
    }
    EXPECT_EQ(timesFinished("BonusWorker"), 1);
    EXPECT_EQ(lying("bonus-worker:4"), 1);
    expectFreeGame();
}

TEST_F(FeatureLessons, TheBonusWorkerNeedsNoIntroductionBeyondTheFifteenthZone)
{
    // Zone 15 makes the difference to the test above. No hint is followed here, and the three
    // workers of tier 3 are still unmerged when the lesson counts as finished.
    openZones = {"Fog-Zone-7", "Fog-Zone-15"};
    playWithLessons({"BonusWorker"});
    EXPECT_TRUE(waitUntil([] { return timesFinished("BonusWorker") == 1; }));
    EXPECT_EQ(lying("bonus-worker:3"), 3);
    expectFreeGame();
}

TEST_F(FeatureLessons, TheCommunityBuildingsPopUpOpensByItselfAndOnlyCollectLeavesIt)
{
    playWithLessons({"CommunityBuilding"}, {"C..U", "....", "...."});
    EXPECT_EQ(followHint("message").kind, Kind::ContinueButton);
    EXPECT_EQ(waitForHint().kind, Kind::ArrowAtButton);
    killAndReturn();

    EXPECT_EQ(waitForHint().kind, Kind::ArrowAtButton);
    // The arrow points at the collect button, and the close button is tapped instead. The pop-up
    // has to survive this, since only collecting may end the step.
    closePopUp();
    ASSERT_TRUE(ContentOverviewPopUp::isActive());
    followHint("collect");
    EXPECT_EQ(timesFinished("CommunityBuilding"), 1);
    EXPECT_TRUE(waitUntil([] { return !ContentOverviewPopUp::isActive(); }));
    // A respawn time in the future shows that the collecting reached the building itself and
    // didn't merely close the pop-up.
    EXPECT_GT(contentAt({0, 0})->lastItemRespawn, BackendTime::Now());
    expectFreeGame();
}

TEST_F(FeatureLessons, TheCommunityBuildingsLessonWaitsUntilThePlayerHasClosedHisOwnPopUp)
{
    playWithLessons({}, {"C..U", "....", "...."});
    wait(1);
    TutorialManager::Instance().resetTutorial("CommunityBuilding");
    // Step 1 lies past the introductory message, so the lesson's first hint is the arrow at the
    // button. The building is tapped before startTutorial, which makes the open pop-up the
    // player's own when the lesson begins.
    TutorialManager::Instance().markProgression("CommunityBuilding", 1);
    tap(spotOn({0, 0}));
    Tutorial_CommunityBuilding::startTutorial();
    wait(1.5);
    ASSERT_TRUE(only<ContentOverviewPopUp>());
    closePopUp();

    EXPECT_EQ(followHint().kind, Kind::ArrowAtButton);
    EXPECT_EQ(timesFinished("CommunityBuilding"), 1);
    expectFreeGame();
}

TEST_F(FeatureLessons, TheBookOfDiscoveriesIsPointedAtUntilItsFirstTapAndThenStaysUnlocked)
{
    openZonesUpTo(4);
    playWithLessons({"Discoveries"});
    waitForHint();
    killAndReturn();
    waitForHint();
    tap("Experience/Button");
    wait(1);
    // The arrow may be gone or merely inactive, and both count as giving way. The second half is
    // evaluated only if an arrow was found.
    EXPECT_FALSE(only<TutorialArrow>() && only<TutorialArrow>()->activeAndEnabled()) << "It gives way to other lessons";
    followUntilFinished("OnExperienceClickTutorial");

    // The followed hint hands back its button, which is tapped again below when no arrow points at
    // it any more.
    const auto button = followHint("arrow").button;
    EXPECT_EQ(timesFinished("Discoveries"), 1);
    // The first pass closes the pop-up that the hint opened. At its end the button is tapped once
    // more, so the second pass shows that the book still opens after the lesson is finished.
    for (int opening = 0; opening < 2; ++opening) {
        wait(1.5);
        EXPECT_EQ(SceneTree::componentsInScenes<DiscoveriesPopUp>().size(), 1);
        closePopUp();
        EXPECT_FALSE(only<DiscoveriesPopUp>());
        if (opening == 0) tap(button);
    }
    expectFreeGame();
}

TEST_F(FeatureLessons, TheChickenFactoryIsTappedExplainedAndMadeToProduce)
{
    playWithLessons({"Animal-Factory"}, {".....", ".F+..", ".++..", "....."});
    // Empties the record of moves, so that the next takeMoves tells only what the tap on the
    // factory caused. That tap has to open the information without producing anything.
    takeMoves();
    EXPECT_EQ(followHint("tap").kind, Kind::ArrowAtItem);
    wait(1.5);
    screenshot("information");
    EXPECT_TRUE(only<FactoryItemInfoPopUp>());
    EXPECT_THAT(takeMoves(), testing::Not(testing::HasSubstr("CellProduceContent")));
    closePopUp();
    EXPECT_EQ(waitForHint().kind, Kind::ArrowAtButton);
    screenshot("produce");

    killAndReturn();
    followHint("resumed");
    EXPECT_EQ(timesFinished("Animal-Factory"), 1);
    expectFreeGame();
}

TEST_F(FeatureLessons, TheChickenFactoryTakesItsTapThroughItsStarsAndABalloon)
{
    level = 8;
    playWithLessons({"Animal-Factory"}, {".....", ".F+..", ".++..", "....."});
    EXPECT_EQ(waitForHint().kind, Kind::ArrowAtItem);
    const auto stars = only<LevelOverlayWidget>()->button->object();
    IFlyBonusController& balloons = *runner().getFlyBonusController(FlyBonusType::FlyRvBonus);
    balloons.launchFlyBonus();
    ASSERT_FALSE(balloons.activeRenderers().empty());
    // The stars' point on the screen is turned into a board position, so that the balloon hangs
    // exactly over the place that is tapped next.
    const Vector3 place = runner().userInput->getCalculatedWorldPosition(Spot(stars).point).nonroundedIso;
    balloons.activeRenderers().front()->setPosition(place);
    wait(0.1);
    screenshot("covered");

    tap(stars);
    wait(1.5);
    EXPECT_TRUE(only<FactoryItemInfoPopUp>());
}

TEST_F(FeatureLessons, TheChickenFactoryDoesNotLockAFullBoard)
{
    // The factory takes 4 of the 25 cells and x the other 21, so nothing that it produces would
    // find a place. The lesson therefore has to finish once the information is closed, without
    // asking for the production.
    playWithLessons({"Animal-Factory"}, {"xxxxx", "xF+xx", "x++xx", "xxxxx", "xxxxx"});
    followHint();
    wait(1.5);
    closePopUp();
    EXPECT_EQ(timesFinished("Animal-Factory"), 1);
    expectFreeGame();
}

TEST_F(FeatureLessons, BalloonsCarryAnArrowUntilTheFirstIsTapped)
{
    level = 8;
    playWithLessons({"Arrow-hint"}, {"a"});
    // Returns the arrow that is there half a second after the launch, or null if the balloons came
    // without one.
    const auto launchBalloons = [this] {
        runner().getFlyBonusController(FlyBonusType::FlyBonus)->launchFlyBonus();
        wait(0.5);
        return only<TutorialArrow>();
    };
    EXPECT_TRUE(launchBalloons());
    killAndReturn();
    ASSERT_TRUE(launchBalloons());
    // The arrow has to last through these 20 seconds, since the next line taps the object that it
    // hangs on.
    wait(20);
    tapOnBoard(only<TutorialArrow>()->object()->parent());
    EXPECT_EQ(timesFinished("Arrow-hint"), 1);

    killAndReturn();
    EXPECT_FALSE(launchBalloons());
}

// ---- Help on demand ----

TEST_F(FeatureLessons, ATapOnFogPointsAtTheInhabitantsForTwoSeconds)
{
    playWithLessons({}, {"a"});
    tapCell({2, 6});
    wait(1);
    ASSERT_TRUE(only<TutorialArrow>());
    EXPECT_EQ(ScreenHint::read()->button, find("Population/Button"));
    screenshot("arrow");
    // Together with the second above this makes 2.1 seconds, just past the two for which the arrow
    // may stay.
    wait(1.1);
    EXPECT_FALSE(only<TutorialArrow>());
    EXPECT_EQ(timesFinished("UIArrow"), 1);
}

TEST_F(FeatureLessons, TheCountersExplainThemselvesAtEveryTapOnBothIslands)
{
    playWithLessons({}, {"a"});
    // Each call needs a free game and leaves one behind, so the calls can follow one another and
    // the same counter can be tapped again later.
    const auto explain = [this](const std::string& counter, const std::string& lesson) {
        tap(counter + "/Button");
        followUntilFinished(lesson, lesson);
        expectFreeGame();
    };
    explain("Experience", "OnExperienceClickTutorial");
    explain("Population", "PopulationTutorial");

    tap("Experience/Button");
    // One hint is followed and the second awaited, so the kill hits the explanation halfway. The
    // next tap on the counter has to come up with ExperienceSources.
    followHint();
    waitForHint();
    killAndReturn();
    tap("Experience/Button");
    waitForHint();
    EXPECT_EQ(message(), "ExperienceSources");
    tap(Vector2{100, 300}); // Beside the message.
    expectFreeGame();

    goToSecondIsland();
    tap("Population/Button");
    waitForHint();
    killAndReturn();
    expectFreeGame();
    goToSecondIsland();
    explain("Experience", "OnExperienceClickTutorialSecond");
    explain("Population", "PopulationTutorialSecond");
}

TEST_F(FeatureLessons, TheRemoveToolExplainsItselfUntilItHasRemovedSomething)
{
    openZones = {"Fog-Zone-7"};
    playWithLessons({"RemovingItem"}, {"a.."});
    const auto dropOn = [this](Cell cell) {
        // The camera has to move first, because spotOn gives a place on the screen that is right
        // only for the present view.
        lookAt(cell);
        const Vector2 target = spotOn(cell);
        press("RemoveItem/Tool");
        moveTo(target, 10);
        wait(0.3);
        letGo();
        wait(1);
    };
    // Cell {2, 0} is empty, so nothing is removed and the lesson stays open. The kill then checks
    // that an explanation left on the screen doesn't lock the next start.
    dropOn({2, 0});
    killAndReturn();
    expectFreeGame();
    dropOn({2, 0});
    EXPECT_EQ(message(), "OnRemovingClick");
    followHint("message");
    EXPECT_EQ(timesFinished("RemovingItem"), 0);
    expectFreeGame();

    // The only item on the board goes. From here on a drop on an empty cell brings no message,
    // while a plain tap on the tool still explains it, and the count of finishes stays at 1.
    dropOn({0, 0});
    ASSERT_FALSE(contentAt({0, 0}));
    dropOn({2, 0});
    EXPECT_EQ(message(), "");
    tap("RemoveItem/Tool");
    EXPECT_EQ(waitForHint().kind, Kind::ContinueButton);
    tap(Vector2{100, 300});
    EXPECT_EQ(timesFinished("RemovingItem"), 1);
    expectFreeGame();
}
}

}
