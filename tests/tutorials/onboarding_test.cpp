#include "kit/lesson_test.h"

#include "board/game/merge_clouds_logic.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "catalogue/items_list.h"
#include "kit/scripted_player/scripted_player.h"
#include "popups/islands/extra_islands_pop_up.h"
#include "popups/orders/orders_pop_up.h"
#include "tutorials/framework/tutorial_manager.h"

#include <fmt/format.h>

namespace quarrytide {
namespace {

class Onboarding : public LessonTest {
protected:
    void openZonesUpTo(int last)
    {
        for (int zone = 2; zone <= last; ++zone) openZones.push_back("Fog-Zone-" + std::to_string(zone));
    }

    void playUntilFinished(const std::string& lesson)
    {
        scripted.playUntil([&] { return timesFinished(lesson) > 0; }, 1);
    }

    // The first hint of each step is photographed before the player follows it.
    void photographHints()
    {
        scripted.beforeHint = [this, last = std::string()]() mutable {
            std::string step = TutorialManager::activeTutorial();
            for (const char* lesson : {"FirstProduceItems", "Orders", "SecondProduceItems"})
                if (step.empty() && timesFinished(lesson) == 0) step = fmt::format("{} {}", lesson, storedStep(lesson));
            if (step == std::exchange(last, step)) return;
            wait(1);
            screenshot(step);
        };
    }

    static void drop(const std::string& key)
    {
        const MergeItem* item = ItemListBuilder::getItemBySerializationId(key);
        runner().mergeMechanics->produceFlyBonusItems({}, item, MoveType::FlyBonusProduceItems);
    }

    ScriptedPlayer scripted{*this};
};

TEST_F(Onboarding, LeadsANewPlayerToTheFourthZoneInOneVisit)
{
    withTasks = true;
    enterWorld();
    playUntilFinished("FirstLaunch");
    photographHints();
    EXPECT_TRUE(scripted.playVisit([] { return storedStep("SecondProduceItems") == 3; })) << scripted.lastDeeds();
    scripted.beforeHint = {};
    for (const char* lesson : {"FirstProduceItems", "Orders", "PopulationTutorial"})
        EXPECT_EQ(timesFinished(lesson), 1) << lesson;
    EXPECT_TRUE(scripted.playVisit([] { return ScriptedPlayer::isOpen("Fog-Zone-4"); })) << scripted.lastDeeds();
}

TEST_F(Onboarding, GoesOnAfterAKillInEachOfItsSteps)
{
    withTasks = true;
    enterWorld();
    playUntilFinished("FirstLaunch");
    for (const auto& [lesson, steps] : {std::pair("FirstProduceItems", 3), {"Orders", 3}, {"SecondProduceItems", 4}})
        for (int step = 0; step < steps; ++step) {
            const auto isReached = [&] { return storedStep(lesson) >= step || timesFinished(lesson) > 0; };
            ASSERT_TRUE(scripted.playVisit(isReached)) << lesson << ' ' << step << '\n' << scripted.lastDeeds();
            wait(1);
            killGame();
            playOn();
        }
    scripted.playUntil([] { return ScriptedPlayer::isOpen("Fog-Zone-4"); }, 1);
    scripted.leaveFor(0);
    playUntilFinished("SecondProduceItems");
}

TEST_F(Onboarding, TheFirstOrderHoldsItsPopUpOpen)
{
    legend['M'] = {"mayor-hero:1"};
    playWithLessons({"Orders"}, {"..M.."});
    followHint();
    waitForHint();
    EXPECT_EQ(message(), "StartOrder");
    only<OrdersPopUp>()->hideInitiated();
    EXPECT_FALSE(only<OrdersPopUp>()->hideStarted());
}

TEST_F(Onboarding, TheMineIsBuiltTakenOverAndWorked)
{
    openZonesUpTo(5);
    level = 30;
    playWithLessons({"Mine"});
    for (int turns = 0; turns < 10 && timesFinished("Mine") == 0; ++turns) {
        if (storedStep("Mine") == 2) later(31);
        waitUntil([] { return ScreenHint::read() || timesFinished("Mine") > 0; });
        if (timesFinished("Mine") == 0) followHint("step " + std::to_string(storedStep("Mine")));
        wait(0.5);
    }
    EXPECT_EQ(timesFinished("Mine"), 1);
    expectFreeGame();
}

TEST_F(Onboarding, AFullBoardBringsUpTheIslandsForSale)
{
    openZonesUpTo(6);
    playWithLessons({"Extra-island"});
    const auto fillUntil = [](int freeCells) {
        while (Glance(runner()).freeCells > freeCells) drop("gold-item:0");
    };
    fillUntil(21);
    wait(1);
    EXPECT_EQ(TutorialManager::activeTutorial(), "");
    fillUntil(20);
    wait(4);
    screenshot("island");
    EXPECT_EQ(message(), "CheckOutExtraIsland");

    EXPECT_TRUE(scripted.doOneThing());
    wait(1.5);
    EXPECT_TRUE(only<ExtraIslandsPopUp>());
    EXPECT_EQ(timesFinished("Extra-island"), 1);
    scripted.clearTheView();
    expectFreeGame();
}

TEST_F(Onboarding, VehiclesAreCollectedLargestFirstAndNeverLockTheBoard)
{
    legend['v'] = {"population-buildings:1"};
    legend['V'] = {"population-buildings:3"};
    level = 5;
    playWithLessons({"PopulationArrowTutorial"}, {"V.v.V"});
    followHint("largest");
    wait(1.2);
    EXPECT_EQ(board(), (Grid{"V.v.."}));
    EXPECT_EQ(timesFinished("PopulationArrowTutorial"), 0) << "An equal vehicle is left";
    expectFreeGame();

    dragCell({2, 0}, {1, 0});
    followUntilFinished("PopulationArrowTutorial");
    EXPECT_EQ(board(), (Grid{".v..."}));
    expectFreeGame();
}

TEST_F(Onboarding, TheSecondIslandWelcomesThePlayerAlsoAfterAKill)
{
    level = 3; // No level-up interrupts the lessons.
    playWithLessons({"FirstLaunchSecondWorld", "PopulationArrowTutorialSecond"}, {"a"});
    const auto travel = [this] {
        tap("Travel/Button");
        wait(1.5);
        tap("Go");
        wait(1);
        ASSERT_TRUE(waitForScene());
    };
    travel();
    followDialog();
    followHint("cocktail");
    ASSERT_TRUE(waitUntil([] { return storedStep("FirstLaunchSecondWorld") == 2; }));
    wait(1);
    killGame();
    playOn();
    travel();
    followHint("zone");
    followUntilFinished("FirstLaunchSecondWorld");
    EXPECT_TRUE(ScriptedPlayer::isOpen("Tropical-Fog-Zone-1"));
    expectFreeGame();

    for (const int step : {0, 1}) { // Without a second cocktail the lesson lets go, and resumes when one comes.
        EXPECT_EQ(storedStep("PopulationArrowTutorialSecond"), step);
        drop("\u0441ocktail:0");
        followHint();
        wait(3);
        expectFreeGame();
    }
    EXPECT_EQ(timesFinished("PopulationArrowTutorialSecond"), 1);
}

}
}
