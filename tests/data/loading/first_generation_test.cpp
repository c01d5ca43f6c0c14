/*
 * Runs single loading tasks of the older kind through their executor and checks which percents
 * they report and when they end. The reports of a test go into one list, so their order across
 * tasks can be compared. Tasks driven by hand end the moment their callback is called, while
 * pauses and routines move on only when the test steps a frame.
 */
#include "data/loading/loading_task_executor.h"
#include "data/spare/loading_task_parallel.h"
#include "data/spare/loading_task_routine_simple.h"
#include "data/spare/wait_loading_task.h"
#include "engine/scene/scene_object.h"
#include "kit/game_test.h"

#include <algorithm>

namespace quarrytide {

namespace {

using testing::ElementsAre;

// The older loading tasks, each run by itself.
struct FirstGenerationLoading : GameTest {
    std::vector<int> reports;
    void SetUp() override { step(); }

    CallbackPercents reporter()
    {
        return [this](int percents) { reports.push_back(percents); };
    }
    Task<> execute(const Own<LoadingTask>& task) { return LoadingTaskExecutor::execute(task, reporter()); }

    // A task whose reports and end the test makes by hand.
    struct ByHand {
        // Filled in when the task starts, so the test has to execute it before calling report or
        // end.
        CallbackPercents report;
        CallbackVoid end;
        bool isPrepared = false;

        Own<LoadingTask> task()
        {
            // Both callbacks point back to this object, which therefore has to outlive its task.
            return make<LoadingTaskSimple>(
                [this](CallbackPercents percents, CallbackVoid done) {
                    report = std::move(percents);
                    end = std::move(done);
                },
                [this] { isPrepared = true; });
        }
    };

    // Reports 50 and no more; the 100 that the tests see after it comes from the task around the
    // routine.
    static Routine halfThenAFrame(CallbackPercents percents)
    {
        percents(50);
        co_yield nextStep;
    }
};

TEST_F(FirstGenerationLoading, TwoTasksSideBySideReportTheirMeanAndEndTogether)
{
    ByHand a, b;
    const auto both = execute(make<LoadingTaskParallel>(a.task(), b.task()));
    EXPECT_TRUE(a.isPrepared && b.isPrepared);
    // The mean of 51 and 0 is 25.5 and is reported as 25. When the other task ends, 51 and 100
    // give 75.5, reported as 75, so the fraction is cut off.
    a.report(51);
    b.end();
    EXPECT_THAT(reports, ElementsAre(25, 75));
    EXPECT_FALSE(both.done());
    a.end();
    EXPECT_TRUE(both.done());
    EXPECT_EQ(reports.back(), 100);
}

TEST_F(FirstGenerationLoading, APauseShowsAsRisingProgress)
{
    const double start = Clock::gameSeconds();
    const auto pause = execute(make<WaitLoadingTask>(2));
    while (!pause.done()) step();
    // The pause can only end on a frame, so a small overshoot is allowed.
    EXPECT_NEAR(Clock::gameSeconds() - start, 2, 0.05);
    EXPECT_TRUE(std::ranges::is_sorted(reports));
    EXPECT_EQ(reports.front(), 0);
    EXPECT_EQ(std::ranges::count(reports, 100), 1);
}

TEST_F(FirstGenerationLoading, ARoutineRunsOnItsHostAndFailsWithoutIt)
{
    const auto host = SceneObject::create("Host");
    const auto whole = execute(make<LoadingTaskRoutineSimple>(&halfThenAFrame, host));
    // Started without the reporter, so that the list below holds the reports of the first task
    // alone.
    const auto skipped = LoadingTaskExecutor::execute(LoadingTaskRoutineSimple::createSkipFrame());
    EXPECT_FALSE(whole.done() || skipped.done());
    step(3);
    EXPECT_TRUE(whole.done() && skipped.done());
    EXPECT_THAT(reports, ElementsAre(50, 100));

    const auto cutOff = execute(make<LoadingTaskRoutineSimple>(&halfThenAFrame, host));
    // The host goes away while the routine still waits for its next frame, so nothing is left to
    // finish it.
    host->destroyNow();
    step(3);
    EXPECT_TRUE(cutOff.failed()) << "whoever waits for it must not hang";
}

TEST_F(FirstGenerationLoading, ProgressCanBeSqueezedIntoAStretch)
{
    const auto squeezed = LoadingTaskList::createModifiedPercent(reporter(), 20, 70);
    // The range is 50 wide: 1 lands on 20.5 and becomes 20, 3 lands on 21.5 and becomes 22, and
    // 100 reaches 70.
    for (const int percents : {0, 1, 3, 100}) squeezed(percents);
    EXPECT_THAT(reports, ElementsAre(20, 20, 22, 70)) << "halves round to the even number";
}

}

}
