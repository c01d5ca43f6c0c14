/*
 * Plays through the travel pop-up by tapping it, and checks which world the player ends up in and
 * what the route reports. The Travel tests enter a world, open the pop-up by its button or through
 * TravelRoute, and cross with go(), which returns once the next scene is ready. The population
 * test only logs in and closes its window.
 */
#include "kit/world_test.h"

#include "popups/spare/population_pop_up.h"
#include "popups/travel/travel_pop_up.h"
#include "shell/routes/travel_route.h"
#include "shell/widgets/gg_button.h"
#include "tutorials/framework/tutorial_manager.h"

namespace quarrytide {

namespace {

struct Travel : WorldTest {
    void go()
    {
        // Taken before the tap, this reference turns empty once the old scene is gone. Waiting for
        // that first keeps waitForScene from settling for the scene being left.
        const Ref<GameScene> from = scene();
        tap("Go");
        ASSERT_TRUE(waitUntil([&] { return !from; }));
        ASSERT_TRUE(waitForScene());
        wait(1);
    }
};

TEST_F(Travel, IsLockedUntilThePlayerKnowsAboutOrders)
{
    enterAt(1, 0);
    tap("Travel/Button");
    wait(0.5);
    EXPECT_TRUE(shows("Keep playing to unlock!"));
    EXPECT_FALSE(only<TravelPopUp>());
    screenshot("locked");

    TutorialManager::Instance().TutorialOrders->markAsFinished();
    // Both clicks come before any wait, so a second planned route would show its pop-up after the
    // first is closed.
    world()->travelButton()->onClick();
    world()->travelButton()->onClick();
    wait(1.5);
    tap("CloseButton");
    wait(2);
    EXPECT_FALSE(only<TravelPopUp>()) << "The second click has planned a route of its own";
}

TEST_F(Travel, LeadsToTheOtherWorldAndBack)
{
    enterAt(1, 0, {"Orders"});
    tap("Travel/Button");
    wait(1.5);
    screenshot("portals");
    go();
    EXPECT_EQ(world()->manager->currentTableId(), "second");
    EXPECT_TRUE(find("Energy/Button")) << "Only the main world hides it";
    screenshot("second world");

    tap("Travel/Button");
    wait(1.5);
    go();
    EXPECT_EQ(world()->manager->currentTableId(), "main");
}

TEST_F(Travel, ItsRouteReportsOnceHowItEnded)
{
    enterAt(1, 0);
    std::vector<bool> reports;
    const auto report = [&](bool success) { reports.push_back(success); };
    TravelRoute::startRoute(world()->manager, report, true);
    wait(1.5);
    tap("CloseButton");
    wait(1);

    TravelRoute::startRoute(world()->manager, report, false);
    wait(1.5);
    // The pop-up stays usable after this call, so go() still works and the route reports a single
    // true.
    only<TravelPopUp>()->hideInitiated();
    wait(1);
    go();
    EXPECT_THAT(reports, testing::ElementsAre(false, true));
}

using PopulationWindow = PlayTest;

TEST_F(PopulationWindow, ClosesWithItsButton)
{
    logIn();
    int ends = 0;
    PopulationRoute::startRoute([&] { ++ends; });
    wait(1.5);
    screenshot("open");
    tap("OK");
    wait(1);
    EXPECT_EQ(ends, 1);
}

}

}
