/*
 * Drives trees of loading tasks through a runner and checks the order in which they start, the
 * progress they add up to, and what happens on failure, cancelling and slow frames. The fixture
 * writes down each task as it runs and keeps a completion for the ones that the test ends by hand,
 * so one test can hold a tree at any point. Later tests put the older tasks inside such trees
 * through adapters, where both ways of reporting progress meet.
 */
#include "data/loading/load_template_from_file.h"
#include "data/loading/loading_task_runner.h"
#include "data/loading/loading_tasks_extensions.h"
#include "engine/core/waits.h"
#include "kit/game_test.h"
#include "runtime/subjects/subject_context.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::FloatEq;
using testing::HasSubstr;
using V2 = LoadingTaskV2;
using Tree = Own<ILoadingTaskV2>;

struct Loading : GameTest {
    // The ids in the order in which the tasks were run or begun.
    std::vector<std::string> heard;
    // Keyed by task id. An entry comes into being on first use, either by the task that starts or
    // by the test that ends it.
    std::map<std::string, Completion<>> works;
    void SetUp() override { step(); }

    CallbackVoid note(std::string id)
    {
        return [this, id] { heard.push_back(id); };
    }
    // Runs to its end within the call that starts it.
    Tree sync(const std::string& id) { return V2::create(id, note(id)); }
    Tree work(const std::string& id) // until the test ends it
    {
        return V2::create(id, [this, id] {
            heard.push_back(id);
            return works[id].task();
        });
    }
    Own<LoadingTaskRunner> run(const Tree& tree)
    {
        const auto runner = make<LoadingTaskRunner>("Test", tree);
        // Nobody awaits the run, yet everything that needs no waiting has happened by the time
        // this returns, so tests can look at the ids at once.
        forget(runner->execute());
        return runner;
    }
    // The frame number serves as the sign of an end. It works because SetUp has stepped once; in
    // frame 0 a run that ended at once would look unfinished.
    static bool ended(const Own<LoadingTaskRunner>& runner) { return runner->mainTrace->frameEnd > 0; }
};

TEST_F(Loading, RunsATreeByModesInOneFrameWhenNothingWaits)
{
    const auto runner = run(V2::create("root",
        {sync("first"), V2::forkTask(work("fork")), V2::makeParallel(work("beside")), work("before"), sync("after")}));
    // Forked and parallel tasks don't hold up what follows them, but "before" does, so "after" is
    // not there yet.
    EXPECT_THAT(heard, ElementsAre("first", "fork", "beside", "before"));
    works["before"].set();
    EXPECT_EQ(heard.back(), "after");
    works["beside"].set();
    // Five children share the progress equally, and four have ended.
    EXPECT_EQ(runner->onProgressPercents.value(), 80);
    EXPECT_FALSE(ended(runner)) << "the run waits for what it has forked";
    works["fork"].set();
    EXPECT_TRUE(ended(runner));
    EXPECT_EQ(runner->onProgressPercents.value(), 100);
    // A runner is good for one run; a second execute fails.
    EXPECT_TRUE(runner->execute().failed());
}

TEST_F(Loading, SharesTheProgressByWeight)
{
    // The weights 1 and 3 give the first task a quarter of the progress and the second three
    // quarters.
    const auto list = make<LoadingTaskListV2>("root");
    list->addTask(V2::create("slow",
                      [](Own<ILoadingTaskContext> context) -> Task<> {
                          context->setProgress(0.5F);
                          co_await nextFrame();
                          // Progress may fall: half of the quarter shows as 12, and this brings it
                          // down to 6.
                          context->setProgress(0.25F);
                          co_await nextFrame();
                          // Values above 1 are held at 1, so the task fills its quarter and no
                          // more.
                          context->setProgress(7);
                      }),
        1);
    // The inner tree is built only when its turn comes. Its first half adds 37.5 to the 25 there
    // already, giving 62.5, shown as 62.
    list->addTask(V2::createDelayed([this] { return V2::create("built late", {sync("a"), work("b")}); }), 3);

    const auto runner = make<LoadingTaskRunner>("Test", list);
    std::vector<int> percents;
    ManualSubjectContext context;
    // Subscribed before the start, so the opening 0 is heard too.
    runner->onProgressPercents.subscribe(&context, [&](int now) { percents.push_back(now); });
    forget(runner->execute());
    step(2);
    works["b"].set();
    EXPECT_THAT(percents, ElementsAre(0, 12, 6, 25, 62, 100)) << "halves go to the even side";
    EXPECT_THAT(runner->mainTrace->toStringTrace(), HasSubstr(") built late ["));
}

TEST_F(Loading, GoesOnAfterAFailure)
{
    expectError("broken");
    expectError("routine");
    expectError("childTask is null");
    // The lambda captures nothing, so the coroutine can outlive the call without referring to it.
    constexpr auto brokenRoutine = []() -> Routine {
        co_yield nextStep;
        throw std::runtime_error("broken routine");
    };
    // Three children fail in different ways: by throwing at once, by throwing a frame later, and
    // by building no task at all.
    const auto runner = run(V2::create("root",
        {V2::create("sync", [] { throw std::runtime_error("broken"); }), V2::create("routine", brokenRoutine),
            V2::createDelayed([] { return Tree(); }), sync("last")}));
    step(3);
    EXPECT_THAT(heard, ElementsAre("last"));
    // Failed tasks leave their quarter empty; only the last of the four has filled its own.
    EXPECT_EQ(runner->onProgressPercents.value(), 25);
}

TEST_F(Loading, WaitsForRequirementsOfItsOwnRun)
{
    const LoadingRequirement friends("Friends");
    // The same name doesn't make it the same requirement: the tree below finishes and awaits both
    // objects.
    const LoadingRequirement namesake("Friends");
    // Finished in a run of its own, which must not satisfy the wait in the next one.
    run(V2::finish(friends));
    const auto runner = run(V2::create("root",
        {V2::forkTask(V2::create("fork", {work("friends"), V2::finish({friends, namesake}), work("rest")})),
            V2::waitFor({friends, namesake}), sync("with friends"), V2::waitFor(V2::forkedTasksFinished),
            sync("all is quiet")}));
    // Two frames pass without effect, since the requirements are finished only after "friends" has
    // ended.
    step(2);
    EXPECT_THAT(heard, ElementsAre("friends"));
    works["friends"].set();
    step();
    EXPECT_THAT(heard, ElementsAre("friends", "rest", "with friends"));
    works["rest"].set();
    step();
    EXPECT_EQ(heard.back(), "all is quiet");
    // Of five shares of 20, the fork and the two plain tasks fill theirs, while the two waits add
    // nothing.
    EXPECT_EQ(runner->onProgressPercents.value(), 60) << "waiting fills no share";
}

// Throws when asked for its children, so the failure comes from outside its execute method.
struct TaskWithoutChildren final : ILoadingTaskV2 {
    std::string taskId() const override { return "broken"; }
    Task<> execute(Own<ILoadingTaskContext>) override { return finishedTask(); }
    std::vector<ChildLoadingTaskV2> getChildTasks() override { throw std::runtime_error("broken children"); }
};

TEST_F(Loading, CountsAFailedForkAsEnded)
{
    expectError("broken children");
    run(V2::create(
        "root", {V2::forkTask(make<TaskWithoutChildren>()), V2::waitFor(V2::forkedTasksFinished), sync("next")}));
    // The failed fork has to be counted off, or the wait for forked tasks would never end. No
    // frame is stepped, so a wait that is already satisfied goes on at once.
    EXPECT_THAT(heard, ElementsAre("next"));
}

TEST_F(Loading, EndsATaskByItsCallbackARoutineOrAFrame)
{
    // Receives the callback of the first task, which holds back its three followers until it is
    // called.
    CallbackVoid end;
    constexpr auto twoFrames = []() -> Routine {
        co_yield nextStep;
        co_yield nextStep;
    };
    const auto runner = run(V2::create("root",
        {V2::create("callback", [&](CallbackVoid done) { end = std::move(done); }), V2::create("routine", twoFrames),
            V2::createSkipFrame(), V2::empty()}));
    step();
    EXPECT_EQ(runner->onProgressPercents.value(), 0);
    end();
    // Calling the end a second time must change nothing; progress would otherwise run ahead of the
    // tasks.
    end();
    // The routine began inside the end call and needs one step for each of its two yields. After
    // that, two of four shares are filled.
    step(2);
    EXPECT_EQ(runner->onProgressPercents.value(), 50);
    // One frame ends the skipping task, and the empty one after it ends in the same frame.
    step();
    EXPECT_TRUE(ended(runner));
}

TEST_F(Loading, SkipsWhatACancelledRunHasNotStarted)
{
    const auto runner = run(V2::create("root", {work("running"), sync("skipped")}));
    // Cancelling doesn't break off the task that is running. The run ends once that task has,
    // without starting the next.
    runner->cancel();
    works["running"].set();
    EXPECT_THAT(heard, ElementsAre("running"));
    EXPECT_TRUE(ended(runner));
}

// A clock that loading itself moves on.
struct SlowLoading : Loading {
    // Counted in nanoseconds, and moved only by the tasks and by the test itself.
    int64_t now = 0;
    // Replaces the step of the base fixture, so the test has to step the first frame itself.
    void SetUp() override
    {
        Clock::use({{}, [this] { return now; }});
    }
    CallbackVoid take(std::string id, int milliseconds)
    {
        return [this, id, milliseconds] {
            heard.push_back(id);
            // The long long factor makes the product 64 bits wide.
            now += milliseconds * 1'000'000LL;
        };
    }
};

TEST_F(SlowLoading, LeavesTheRestToTheNextFrameAfter40Milliseconds)
{
    FrameLoop::step(0.01);
    // The first two tasks use up 20 + 20 = 40 milliseconds, so the third has to wait for the next
    // frame.
    const auto runner = run(V2::create(
        "root", {V2::create("a", take("a", 20)), V2::create("b", take("b", 20)), V2::create("c", take("c", 1))}));
    const auto older = LoadingTasksExtensions::toV2(
        LoadingTaskList::createFromList({LoadingTaskSimple::createSync(note("older a")),
            LoadingTaskSimple::createSync(take("older b", 39)), LoadingTaskSimple::createSync(note("older c"))}),
        "older");
    EXPECT_THAT(heard, ElementsAre("a", "b"));
    // Started in the frame whose time is already spent, so none of its tasks run yet.
    run(older);
    now += 101'000'000; // a long frame
    // The new frame has time for "c" with 1 millisecond and "older b" with 39. Both runs draw on
    // the same 40, which leaves "older c" for another frame.
    FrameLoop::step(0.01);
    EXPECT_THAT(heard, ElementsAre("a", "b", "c", "older a", "older b"));
    FrameLoop::step(0.01);
    EXPECT_EQ(heard.back(), "older c");
    // Gives the top line of the trace a fixed name for the comparison.
    runner->mainTrace->taskId = "run";
    // Round brackets hold the start and end in time and frames, square ones the length and the
    // stretch of progress. The pause has a line of its own from 40 to 141 milliseconds, the 101
    // added by hand, and moves no progress.
    EXPECT_EQ(runner->mainTrace->toStringTrace(),
        " (0ms-142ms/F1-F2) run [F1/142ms/0%-100%]\n"
        "  |- (0ms-142ms/F1-F2) root [F1/142ms/0%-100%]\n"
        "  |-  |- (0ms-20ms/F1-F1) a [F0/20ms/0%-33%]\n"
        "  |-  |- (20ms-40ms/F1-F1) b [F0/20ms/33%-67%]\n"
        "  |-  |- (40ms-141ms/F1-F2) LoadingTimer.makeAPause [F1/101ms/67%-67%]\n"
        "  |-  |- (141ms-142ms/F2-F2) c [F0/1ms/67%-100%]\n");
}

// ---- The first generation -----------------------------------------------------------------------------------------

struct OlderLoading : Loading {
    std::vector<int> percents;
    CallbackPercents hear()
    {
        return [this](int now) { percents.push_back(now); };
    }
};

TEST_F(OlderLoading, AddsUpTheSharesOfAList)
{
    const auto empty = LoadingTaskSimple::createEmpty();
    // Repeats both its report and its end, neither of which may advance the list twice.
    const auto reporting = make<LoadingTaskSimple>([](const CallbackPercents& percents, const CallbackVoid& done) {
        percents(50);
        percents(50);
        done();
        done();
    });
    EXPECT_TRUE(LoadingTaskList::createFromList({empty, reporting, empty})->start(hear()).done());
    // Each of the three tasks is worth 33 points, which gives the steps 33, 66 and 99. Half of the
    // second stands at 49.5 and shows as 50, and the closing 100 is not a sum of shares.
    EXPECT_THAT(percents, ElementsAre(33, 50, 66, 66, 99, 100));
}

TEST_F(OlderLoading, FillsItsShareOfATreeOnlyWithWhatItReports)
{
    // Reads the progress without stepping a frame, so it suits only tasks that end at once.
    const auto progressOf = [this](const Own<LoadingTask>& task) {
        return run(LoadingTasksExtensions::toV2(task, "older"))->onProgressPercents.value();
    };
    const auto empty = LoadingTaskSimple::createEmpty();
    // An older task that ends without reporting leaves its share empty. A list reports 100 at its
    // end, and so does a tree wrapped as an older task, directly or through a delayed one.
    EXPECT_EQ(progressOf(empty), 0);
    EXPECT_EQ(progressOf(LoadingTaskList::createFromList({empty})), 100);
    EXPECT_EQ(progressOf(LoadingTasksExtensions::toV1(V2::empty())), 100);
    EXPECT_EQ(progressOf(make<LoadingTaskDelayed>([&] { return LoadingTasksExtensions::toV1(V2::empty()); })), 100);
}

TEST_F(OlderLoading, FailsTheTreeTaskAroundItInsteadOfHanging)
{
    expectError("broken later");
    const auto task = LoadingTaskAsync::create([]() -> Task<> {
        // The failure comes a frame after the start, when the tree is already waiting for this
        // task.
        co_await nextFrame();
        throw std::runtime_error("broken later");
    });
    run(V2::create("root", {LoadingTasksExtensions::toV2(task, "older"), sync("next")}));
    step();
    EXPECT_THAT(heard, ElementsAre("next"));
}

TEST_F(OlderLoading, BringsPackagedTemplatesToLife)
{
    // The first name is not registered. Its failure is logged, and the second template must be
    // loaded all the same.
    expectError("Can't load nowhere");
    Template::add("Fonts", [](Ref<SceneObject> root) { root->setName("Fonts"); });
    // The loaded template is only a holder; what has to appear in the scene is the template it
    // points to.
    Template::add("resources/Fonts",
        [](Ref<SceneObject> root) { root->addComponent<LoadingTemplateHolder>()->loadedTemplate = Template("Fonts"); });
    run(LoadingTasksExtensions::toV2(LoadTemplateFromFile::createLoadMultiple({"nowhere", "resources/Fonts"}), "load"));
    EXPECT_TRUE(find("Fonts"));
}

}
}
