/*
 * Checks the queue that runs flows one after another, the locks that hold it back, and flows
 * written as objects. The fixture's flow() gives an action that stays pending until the test sets
 * its completion, while quick() gives one that is already complete, so the test decides when the
 * queue moves on. Starting an action adds its name to heard, which makes the order visible. Some
 * releases and cancellations take effect only after a step or a short delay, hence the waits
 * between checks.
 */
#include "kit/game_test.h"
#include "runtime/routes/hold_launches.h"
#include "runtime/spare/route_base.h"
#include "runtime/subjects/subject_extensions.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Flows that the test ends by hand.
struct Routes : GameTest {
    ManualSubjectContext scene;
    Own<RoutesLocker> queue = make<RoutesLocker>(&scene);
    std::map<std::string, Completion<>> flows;
    std::vector<std::string> heard;

    RoutesLocker::ActionTask flow(std::string id)
    {
        return [this, id] {
            heard.push_back(id);
            // Indexing creates the completion on first use, so the test can set it by name before
            // or after the action starts.
            return flows[id].task();
        };
    }
    RoutesLocker::ActionTask quick(std::string id)
    {
        // Set ahead of time, so the action is finished as soon as it is started and the queue goes
        // straight on.
        flows[id].set();
        return flow(id);
    }
};

TEST_F(Routes, RunOneAtATimeByPriorityAndThenInOrder)
{
    queue->addPlanActionLastAsync("running", flow("running"));
    queue->addPlanActionLastAsync("last", quick("last"));
    queue->addPlanActionLastAsync("very last", quick("very last"));
    queue->addPlanActionFirstAsync("first", quick("first"));
    queue->addPlanActionFirstAsync("very first", quick("very first"));
    // Priority 2 ties with "last", so this one runs behind it but still ahead of "very last".
    queue->addPlanActionPriorityAsync("as the last", 2, quick("as the last"));
    EXPECT_THAT(heard, ElementsAre("running"));
    // The running action is not counted, yet isPlanned below still reports it.
    EXPECT_EQ(queue->planedActionsCount(), 5);
    EXPECT_TRUE(queue->isPlanned("running"));
    EXPECT_TRUE(queue->isPlanned("last"));
    flows["running"].set();
    // Ending "running" releases the whole queue at once. "very first" overtakes "first" because
    // each addition at the front goes ahead of the earlier ones.
    EXPECT_THAT(heard, ElementsAre("running", "very first", "first", "last", "as the last", "very last"));
    EXPECT_FALSE(queue->isPlanned("last"));
}

TEST_F(Routes, TellWhenTheyAreBusy)
{
    std::vector<bool> busy;
    queue->isRouteBlocked.subscribe(&scene, [&](bool now) { busy.push_back(now); });
    EXPECT_TRUE(queue->waitForUnblockPlanetList().result());
    queue->addPlanActionLastAsync("a", flow("a"));
    queue->addPlanActionLastAsync("b", flow("b"));
    const auto idle = queue->waitForUnblockPlanetList();
    EXPECT_EQ(queue->getDebugInfo(), "\nCurrent Planed Action: a\n\n0: b\n");
    flows["a"].set();
    flows["b"].set();
    // The false comes on subscribing. Between a and b the queue does not report itself free, so
    // listeners see one busy stretch.
    EXPECT_THAT(busy, ElementsAre(false, true, false));
    // The waiting task completes a step after the queue empties, not within the call that emptied
    // it.
    EXPECT_FALSE(idle.done());
    step();
    EXPECT_TRUE(idle.result());
    EXPECT_EQ(queue->getDebugInfo(), "Current Planed Action - null \nPlaned Action list - empty \n");

    queue->addPlanActionLastAsync("c", flow("c"));
    const auto never = queue->waitForUnblockPlanetList();
    scene.unsubscribeAll();
    step();
    EXPECT_FALSE(never.result()) << "the scene ended first";
}

TEST_F(Routes, GoOnAfterAFailureAndMayBePlannedAgainAtOnce)
{
    expectError("broken");
    const auto broken = queue->addPlanActionLastAsync("broken", []() -> Task<> { throw std::runtime_error("broken"); });
    // An action that throws still counts as Finished for whoever planned it; the error goes to the
    // log instead.
    EXPECT_EQ(broken.result(), PlanedActionResult::Finished);

    const Completion<> end;
    queue->addPlanActionLastAsync("again", [end] { return end.task(); });
    end.set();
    EXPECT_FALSE(queue->isPlanned("again"));
}

TEST_F(Routes, DropWhatWasCancelledWhileItWaited)
{
    const CancellationSource source;
    queue->addPlanActionLastAsync("running", flow("running"));
    const auto planned = queue->addPlanActionLastAsync("dropped", flow("dropped"), source.token());
    source.cancel();
    // The cancellation is noticed in a later step. Its task then completes while "running" is
    // still going, but the entry keeps its place until its turn and is skipped there.
    EXPECT_FALSE(planned.done());
    EXPECT_EQ(queue->planedActionsCount(), 1) << "it counts until its turn";
    step();
    EXPECT_EQ(planned.result(), PlanedActionResult::CancellationRequested);
    flows["running"].set();
    EXPECT_THAT(heard, ElementsAre("running"));
    EXPECT_FALSE(queue->isBlockedPlanedList());
}

TEST_F(Routes, DropWhatWaitsAndWhatFollowsWhenTheQueueCloses)
{
    queue->addPlanActionLastAsync("running", flow("running"));
    const auto waiting = queue->addPlanActionLastAsync("waiting", quick("waiting"));
    // Closing leaves the running action alone, cancels what waits, and keeps out what is planned
    // later: "late" never starts.
    queue->close();
    queue->addPlanActionLastAsync("late", quick("late"));
    step();
    EXPECT_EQ(waiting.result(), PlanedActionResult::CancellationRequested);
    flows["running"].set();
    EXPECT_THAT(heard, ElementsAre("running"));
    EXPECT_FALSE(queue->isBlockedPlanedList());
}

TEST_F(Routes, WaitForTheLastHold)
{
    ManualSubjectContext fog, loading;
    holdLaunches(queue, &fog);
    holdLaunches(queue, &loading);
    queue->addPlanActionLastAsync("held", quick("held"));
    // Two contexts hold the queue, so ending the first one must not let "held" through.
    fog.unsubscribeAll();
    step(2);
    EXPECT_THAT(heard, IsEmpty());
    loading.unsubscribeAll();
    step(2);
    EXPECT_THAT(heard, ElementsAre("held"));
}

TEST_F(Routes, WaitUntilABlockIsReleased)
{
    ManualSubjectContext popUp;
    queue->addPlanActionLastAsync("before", quick("before"));
    // The block takes effect at its place in the queue: "before" has already run, and "behind" has
    // to wait.
    const auto lock = queue->block(&popUp, "PopUp");
    queue->addPlanActionLastAsync("behind", quick("behind"));
    wait(0.3);
    lock.unlock();
    // A second unlock of the same lock must do no harm.
    lock.unlock();
    wait(0.25); // the counter falls after 200 ms, and the queue looks every 200 ms
    // Unlocking at 0.3 s brings the counter down at 0.5 s, and the queue's next look is at 0.6 s.
    // So nothing has happened at 0.55 s, and "behind" has run by 0.65 s.
    EXPECT_THAT(heard, ElementsAre("before"));
    wait(0.1);
    EXPECT_THAT(heard, ElementsAre("before", "behind"));
}

TEST_F(Routes, GoOnSoonAfterTheBlockingContextEnded)
{
    ManualSubjectContext popUp;
    queue->block(&popUp, "PopUp");
    queue->addPlanActionLastAsync("behind", quick("behind"));
    wait(0.3);
    popUp.unsubscribeAll();
    wait(0.05);
    // An ended context skips the 200 ms delay of unlock. Released at 0.3 s, the queue sees it at
    // its look at 0.4 s, between the checks at 0.35 s and 0.45 s.
    EXPECT_THAT(heard, IsEmpty());
    wait(0.1);
    EXPECT_THAT(heard, ElementsAre("behind"));
}

TEST_F(Routes, LocksCountTheirRequests)
{
    ManualSubjectContext brief;
    const auto locker = make<SubjectLocker>(&scene);
    const auto one = locker->block(&scene);
    locker->block(&brief);
    locker->planAction([this] { heard.emplace_back("free"); });
    brief.unsubscribeAll();
    one.unlock(0);
    step();
    // Both blocks have been told to end, yet one request still counts, so the route stays blocked
    // until the wait below.
    EXPECT_EQ(locker->blockRequests, 1);
    EXPECT_TRUE(locker->isRouteBlocked.value());
    wait(0.2);
    EXPECT_FALSE(locker->isRouteBlocked.value());
    wait(0.2);
    EXPECT_THAT(heard, ElementsAre("free"));
    // One release too many must not take the counter below zero, or the next block would not hold.
    locker->unblockSubject(0);
    step();
    EXPECT_EQ(locker->blockRequests, 0);
}

TEST_F(Routes, ALockGoesWithTheWorkThatFails)
{
    expectError("broken");
    const auto locker = make<SubjectLocker>(&scene);
    const Completion<> work;
    // The lock lasts as long as the task returned by the action, and a failure has to release it
    // just as success does.
    locker->planAction([work] { return work.task(); }, {});
    EXPECT_TRUE(locker->isBlocked());
    work.fail(std::make_exception_ptr(std::runtime_error("broken")));
    step();
    EXPECT_FALSE(locker->isBlocked());
}

// ---- Flows as objects ---------------------------------------------------------------------------------------------

struct PickItem : RouteBase<int> {
    ISubject<int> clicks;
    std::vector<std::string>& heard;
    PickItem(ISubject<int> clicks, std::vector<std::string>& heard)
        : clicks(std::move(clicks))
        , heard(heard)
    {
    }
    void performFirstAction() override
    {
        clicks.subscribe(context, [this](int item) {
            heard.push_back("click " + std::to_string(item));
            callCallback(item);
        });
    }
    void onEnd() override { heard.emplace_back("end"); }
};

TEST_F(Routes, AsObjectsEndOnceWithTheirSubscriptions)
{
    Subject<int> clicks;
    // No handle to the route is kept here, yet it goes on until it has its item.
    make<PickItem>(clicks, heard)->start([&](int item) {
        heard.push_back("picked " + std::to_string(item));
        if (item == 1) clicks.emit(2); // still listening
    });
    clicks.emit(1);
    clicks.emit(3);
    // onEnd runs before the caller's callback. The emit of 2 from inside that callback still
    // reaches the listener but is not picked, and 3 finds nobody listening.
    EXPECT_THAT(heard, ElementsAre("click 1", "end", "picked 1", "click 2"));
    // This subject hands over 7 on subscribing, so the route is over before startAsync returns.
    EXPECT_EQ(make<PickItem>(BehaviorSubject<int>(7), heard)->startAsync().result(), 7);
}

}
}
