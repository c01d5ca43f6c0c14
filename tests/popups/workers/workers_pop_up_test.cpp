/*
 * Checks what the hiring pop-up offers, what it buys and what its route answers. Each test enters
 * a world, adjusts the Workers tutorial where the offer depends on it, and opens the pop-up by the
 * HUD button or through open(), which collects the answers. Purchases are judged by the last
 * payment request the backend received and by the worker limit.
 */
#include "kit/world_test.h"

#include "board/controllers/i_workers_controller.h"
#include "popups/workers/workers_pop_up.h"
#include "popups/workers/workers_pop_up_route.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/composition/merge_worlds_manager.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Hiring : WorldTest {
    std::vector<bool> answers;

    static TutorialProgress& tutorial() { return *TutorialManager::Instance().TutorialWorkers; }
    static int workers() { return controller<IWorkersController>().maxWorkers().value(); }

    void open()
    {
        const auto route = WorkersPopUpRoute::startRoute({RefererCategory::WorkersTutorial}, world()->manager, nullptr,
            [this](bool success) { answers.push_back(success); });
        // Waits for the route's own initialisation before the fixed wait, so the taps that follow
        // meet an open pop-up.
        finish(route->onInit.task());
        wait(1.5);
    }
    std::string lastPayment() { return backend.requests("/api/create-payment/").back().ToString(); }
};

TEST_F(Hiring, TheHudsButtonSellsAWorker)
{
    enterAt(3, 0, {"Workers"});
    tap("Workers/Button");
    wait(1.5);
    EXPECT_TRUE(shows("Hire an extra worker for 7 days") && shows("$4.99"));
    screenshot("offer");

    // Two quick taps must still lead to a single payment request.
    doubleTap("HireButton");
    wait(3);
    EXPECT_EQ(backend.requests("/api/create-payment/").size(), 1u);
    EXPECT_THAT(lastPayment(), HasSubstr("extra_worker_7p5"));
    EXPECT_EQ(workers(), 3);
    EXPECT_TRUE(only<WorkersPopUp>());
}

TEST_F(Hiring, IsCheaperForADayAfterTheTutorial)
{
    enterAt(3, 0, {"Workers"});
    // This puts the start 23 hours and 59 minutes back, leaving one minute of the cheap day.
    // later(60) uses it up, so the second pop-up shows $4.99.
    tutorial().startTime = BackendTime::Now() - TimeUtilsMS::hours(24) + 60'000;
    open();
    EXPECT_TRUE(shows("Hire an extra worker for 2 days") && shows("$1.99"));
    tap("CloseButton");
    wait(1);
    later(60);
    open();
    EXPECT_TRUE(shows("$4.99"));
    // The second pop-up is still open, so only the first has answered.
    EXPECT_THAT(answers, ElementsAre(false));
}

TEST_F(Hiring, InTheSecondWorldBuysForThatWorld)
{
    enterAt(3, 0, {"Workers"});
    const Ref<GameScene> from = scene();
    MergeWorldsManager::Instance().secondWorldLoad();
    ASSERT_TRUE(waitUntil([&] { return !from; }) && waitForScene());
    tutorial().startTime = BackendTime::Now();
    open();
    tap("HireButton");
    wait(3);
    EXPECT_THAT(lastPayment(), HasSubstr("extra_worker_second_7p2"));
    EXPECT_EQ(workers(), 3);
}

TEST_F(Hiring, TheTutorialsWorkerIsFreeOnce)
{
    enterAt(3, 0);
    // With the tutorial started the offer is free. The double tap must hire once: one true answer
    // and a limit of 3.
    tutorial().markAsStarted(0);
    open();
    EXPECT_TRUE(shows("Hire a free worker for 1 hour!") && shows("Free"));
    screenshot("free");
    doubleTap("HireButton");
    wait(4);
    EXPECT_EQ(workers(), 3);
    EXPECT_EQ(counter("Workers"), "3/3");
    EXPECT_THAT(answers, ElementsAre(true));
    EXPECT_FALSE(only<WorkersPopUp>());
}

}
}
