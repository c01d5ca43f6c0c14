/*
 * Pins down the order in which one frame serves events, scene loads, components, tasks, routines
 * and drawing, and what happens to objects that leave meanwhile. Callbacks add words to one shared
 * list through note(); the fixture's step() empties that list, runs a single frame and returns
 * what the frame added, so a test can compare a whole frame at once. Whatever was noted before a
 * step is lost unless the test looks at it first. The later tests use the same list for waits,
 * worker results, semaphores and routines.
 */
#include "engine/core/enum_name.h"
#include "engine/core/semaphore.h"
#include "engine/core/waits.h"
#include "engine/draw/window.h"
#include "engine/input/collider.h"
#include "engine/input/pointer_listener.h"
#include "engine/ui/widget.h"
#include "kit/game_test.h"

#include <fmt/ranges.h>

namespace quarrytide {
namespace {

using testing::ElementsAre;

// Shared by the whole process, so the fixture's constructor empties it for every test.
std::vector<std::string> notes;
void note(const std::string& text)
{
    notes.push_back(text);
}

struct Frames : GameTest {
    Frames() { notes.clear(); }
    // Returns a copy; the list itself stays filled until the next step or an explicit clear.
    std::vector<std::string> step(double seconds = 0.01)
    {
        notes.clear();
        GameTest::step(1, seconds);
        return notes;
    }
};

struct Witness : Component {
    std::string name = "";
    explicit Witness(std::string name = "")
        : name(std::move(name))
    {
    }
    void created() override { note(name + "created"); }
    void enabled() override { note(name + "enabled"); }
    void start() override { note(name + "start"); }
    void everyFrame() override { note(name + "frame"); }
    void late() override { note(name + "late"); }
    void disabled() override { note(name + "disabled"); }
    void destroyed() override { note(name + "destroyed"); }
};

// The group belongs to the type, so each group needs a component type of its own.
template <FrameGroup Group>
struct InGroup : Component {
    static constexpr FrameGroup frameGroup = Group;
    void everyFrame() override { note(enumName(Group)); }
};

struct Visible : Widget, PointerListener {
    void focused(bool) override { note("focus"); }
    void pressed(bool) override { note("press"); }
    void layOut() override { note("layout"); }
    void draw(Canvas&, const Transform2&, const Color&) override { note("draw"); }
};

Routine threeSteps()
{
    note("routine 1");
    co_yield nextStep;
    note("routine 2");
    co_yield nextStep;
    note("routine 3");
}

// Takes its arguments by value because the coroutine lives on after the calling statement, when
// references to temporaries would dangle.
Task<> noteAfter(std::string text, Task<bool> wait)
{
    co_await wait;
    note(text);
}

// Components and waits are set up in a different order from the one expected, so the result shows
// the order of the frame and not that of the set-up.
TEST_F(Frames, RunEachStepInItsPlace)
{
    Window::open({.width = 160, .height = 90, .headless = true});
    Scenes::add("scene", [](Ref<SceneObject> root) { root->addComponent<Witness>("scene "); });
    const auto object = SceneObject::create("object");
    object->addComponent<InGroup<FrameGroup::Tweens>>();
    object->addComponent<Witness>();
    object->addComponent<InGroup<FrameGroup::CameraInput>>();
    object->addComponent<InGroup<FrameGroup::BoardInput>>();
    object->addComponent<Visible>();
    object->addComponent<BoxCollider>()->size = {100, 100};
    const auto camera = object->addComponent<Camera>();
    // These two run inside addComponent(); start() waits for the next step.
    EXPECT_THAT(notes, ElementsAre("created", "enabled"));

    object->startRoutine(threeSteps());
    // The object is a parameter and not a capture: the lambda is a temporary that is gone after
    // this statement, and its captures with it, while the parameters live in the coroutine.
    forget([](Ref<SceneObject> object) -> Task<> {
        co_await endOfFrame();
        note("end of frame");
        object->destroy();
        // The reference is empty as soon as destroy() returns, although "disabled" and "destroyed"
        // are noted only afterwards.
        EXPECT_FALSE(object);
    }(object));
    forget(noteAfter("next frame", nextFrame()));
    forget(noteAfter("0 ms", delay(0)));
    forget(noteAfter("worker", onWorker([] { return true; })));
    // Both events are only queued here; the step delivers them, the focus before anything else and
    // the press after the starts.
    FrameLoop::happened(WindowEvent::FocusLost);
    Input::happened({InputEvent::Kind::MouseDown, camera->worldToScreen({})});
    const auto load = Scenes::load("scene");
    // "routine 1" is missing because it was noted before the step emptied the list. The worker's
    // result comes ahead of the two waits though it was asked for last.
    EXPECT_THAT(step(),
        ElementsAre("focus", "scene created", "scene enabled", "start", "scene start", "press", "BoardInput",
            "CameraInput", "frame", "scene frame", "Tweens", "worker", "next frame", "0 ms", "routine 2", "late",
            "scene late", "layout", "draw", "end of frame", "disabled", "destroyed"));
    // The object has gone and its routine with it, so "routine 3" never comes.
    EXPECT_THAT(step(), ElementsAre("scene frame", "scene late"));
    Window::close();
}

TEST_F(Frames, GiveNewcomersTheirStartBeforeDrawingAndTheirFirstFrameNext)
{
    forget([]() -> Task<> {
        co_await nextFrame();
        SceneObject::create("late comer")->addComponent<Witness>();
    }());
    // The task resumes after this frame's everyFrame() calls, so the newcomer is started in the
    // same frame but gets neither "frame" nor "late" until the next.
    EXPECT_THAT(step(), ElementsAre("created", "enabled", "start"));
    EXPECT_THAT(step(), ElementsAre("frame", "late"));
}

// Leaves the game in one of its own callbacks.
struct Quitter : Component {
    std::string when;
    bool forGood;
    Quitter(std::string when, bool forGood)
        : when(std::move(when))
        , forGood(forGood)
    {
    }
    void created() override { pass("created"); }
    void enabled() override { pass("enabled"); }
    void start() override { pass("start"); }
    void everyFrame() override { pass("frame"); }
    void disabled() override { note("disabled"); }
    void destroyed() override { note("destroyed"); }
    void pass(const std::string& callback)
    {
        note(callback);
        if (callback != when) return;
        // Cleared before leaving, so that the component leaves only once; otherwise the sleeper
        // would go back to sleep in the same callback after its return.
        when.clear();
        if (forGood)
            object()->destroy();
        else
            object()->setActive(false);
    }
};

TEST_F(Frames, LetObjectsLeaveInAnyCallback)
{
    // "before" is what is heard up to the departure, "afterReturn" what follows once the object is
    // active again. Leaving in created() comes before enabling, so there is no "disabled" either.
    // A start() that has run isn't repeated: the "start" case returns with "enabled frame".
    const struct {
        std::string when, before, afterReturn;
    } cases[] = {
        {"created", "created", "enabled start frame"},
        {"enabled", "created enabled disabled", "enabled start frame"},
        {"start", "created enabled start disabled", "enabled frame"},
        {"frame", "created enabled start frame disabled", "enabled frame"},
    };
    const auto all = [] { return fmt::format("{}", fmt::join(std::exchange(notes, {}), " ")); };
    for (const auto& [when, before, afterReturn] : cases) {
        const auto sleeper = SceneObject::create("sleeper");
        sleeper->addComponent<Quitter>(when, false);
        // The second step shows that an object that has left stays silent.
        GameTest::step(2);
        EXPECT_EQ(all(), before);
        sleeper->setActive(true);
        GameTest::step();
        EXPECT_EQ(all(), afterReturn);
        // Unlike destroy(), this runs the last callbacks before it returns, so no step is needed
        // before the check.
        sleeper->destroyNow();
        EXPECT_EQ(all(), "disabled destroyed");

        const auto quitter = SceneObject::create("quitter");
        quitter->addComponent<Quitter>(when, true);
        GameTest::step(2);
        EXPECT_FALSE(quitter);
        // Destroying gives the same notes as putting to sleep, with "destroyed" at the end; for
        // "created" that is "created destroyed".
        EXPECT_EQ(all(), before + " destroyed");
    }
}

struct Tidy : Component {
    void destroyed() override
    {
        // The children are already on their way out with their parent at this point. Destroying
        // them again must neither fail nor run their callbacks twice.
        object()->destroyChildren();
        note("tidied");
    }
};

TEST_F(Frames, LetObjectsTidyUpBelowThemWhenTheyGo)
{
    const auto object = SceneObject::create("object");
    object->addComponent<Tidy>();
    SceneObject::create("child", object)->addComponent<Witness>();
    object->destroy();
    EXPECT_THAT(step(), ElementsAre("disabled", "tidied", "destroyed"));
}

struct Outliver : Component {
    Task<> outlive()
    {
        co_await delay(30);
        // Runs after the object was destroyed, so the component has to stay valid for as long as
        // its task needs it.
        note(object() ? "object there" : "object gone");
    }
};

TEST_F(Frames, LetTasksOutliveTheirObject)
{
    const auto parent = SceneObject::create("parent");
    const auto outliver = SceneObject::create("child", parent)->addComponent<Outliver>();
    forget(outliver->outlive());
    parent->destroy();
    EXPECT_FALSE(outliver);
    step();
    step();
    // The steps add up to 10, 20 and 40 ms, so the delay of 30 ms ends in the third.
    EXPECT_THAT(step(0.02), ElementsAre("object gone"));
}

TEST_F(Frames, WakeAndEndTreesParentFirstAndRunThemByAge)
{
    const auto parent = SceneObject::create("parent");
    parent->setActive(false);
    // Added while the parent sleeps, so nothing is called yet. Waking goes down the tree from the
    // parent, but start(), everyFrame() and late() go by age, and the child's component is the
    // older one.
    SceneObject::create("child", parent)->addComponent<Witness>("child ");
    parent->addComponent<Witness>("parent ");
    parent->setActive(true);
    EXPECT_THAT(notes, ElementsAre("parent created", "parent enabled", "child created", "child enabled"));
    EXPECT_THAT(
        step(), ElementsAre("child start", "parent start", "child frame", "parent frame", "child late", "parent late"));
    // The list still holds the notes of the last step.
    notes.clear();
    parent->setActive(false);
    EXPECT_THAT(notes, ElementsAre("parent disabled", "child disabled"));
    EXPECT_THAT(step(), ElementsAre());
    parent->setActive(true);
    parent->destroy();
    // The tree is disabled as a whole before any of it is destroyed. The "enabled" notes came
    // before the step, which dropped them.
    EXPECT_THAT(step(), ElementsAre("parent disabled", "child disabled", "parent destroyed", "child destroyed"));
}

TEST_F(Frames, HoldScenesBackUntilTheyAreAllowed)
{
    Scenes::add("scene", [](Ref<SceneObject> root) { root->addComponent<Witness>(); });
    Scenes::add("broken", [](Ref<SceneObject> root) {
        // This component is never heard of: the scene fails while it is being built, before
        // anything in it wakes.
        root->addComponent<Witness>("broken ");
        throw std::runtime_error("no such picture");
    });
    const auto held = Scenes::load("scene", Activation::Held);
    // An unknown name doesn't throw here but from result().
    const auto unknown = Scenes::load("nowhere").done();
    const auto broken = Scenes::load("broken").done();
    EXPECT_THAT(step(), ElementsAre());
    // A held scene stops at 0.9; the rest is its activation.
    EXPECT_FLOAT_EQ(held.progress(), 0.9f);
    EXPECT_THROW(unknown.result(), UnknownScene);
    EXPECT_TRUE(broken.failed());
    held.allowActivation();
    EXPECT_THAT(step(), ElementsAre("created", "enabled", "start", "frame", "late"));
    EXPECT_EQ(held.done().result(), Scenes::loaded().front());
}

TEST_F(Frames, EndWaitsByFrameTimeRealTimeAndCancellation)
{
    const CancellationSource source;
    const auto byFrameTime = delay(50), byRealTime = realDelay(50), cancelled = delay(50, source.token());
    source.cancel();
    // The wait ends inside cancel(), without a step, and its result tells that it didn't run its
    // course.
    EXPECT_FALSE(cancelled.result());
    later(0.05);
    // Only 10 ms of frame time, too few for delay(50), while realDelay(50) is over.
    step(0.01);
    EXPECT_TRUE(byRealTime.result());
    EXPECT_FALSE(byFrameTime.done());
    step(5); // a stall counts as a tenth of a second
    // 10 ms and the 100 ms that the stall counts for make 110, past the 50.
    EXPECT_TRUE(byFrameTime.result());
    EXPECT_FLOAT_EQ(Clock::frameSeconds(), 0.1f);
}

TEST_F(Frames, BringWorkersResultsAndFailuresBack)
{
    holdBack(WorkKind::Worker);
    const auto sum = onWorker([] { return 2 + 2; });
    const auto failure = onWorker([]() -> int { throw std::runtime_error("broken record"); });
    step();
    // The work may have been done, but its result is held back, so a step doesn't finish the task.
    EXPECT_FALSE(sum.done());
    release(WorkKind::Worker);
    step();
    EXPECT_EQ(sum.result(), 4);
    // What the work threw on its thread is thrown again here.
    EXPECT_THROW(failure.result(), std::runtime_error);
}

// The work begins early in a frame, even before its clock moves on, and comes back at once and in reverse.
TEST_F(Frames, BringResultsInALaterFrameAndInTheOrderOfTheirWork)
{
    struct NamedJob : Job {
        std::string name;
        void finish() override { note(name); }
    };
    struct Hasty : Component {
        void start() override { workAtOnce(); }
        void focused(bool) override { workAtOnce(); }
        static void workAtOnce()
        {
            auto first = std::make_unique<NamedJob>(), second = std::make_unique<NamedJob>();
            first->name = "first";
            second->name = "second";
            // begin() fixes the place in the order, across both kinds of work, and only borrows
            // the job; returned() takes ownership. So "first" is finished first although it comes
            // back last.
            MainThread::begin(WorkKind::Network, *first);
            MainThread::begin(WorkKind::Worker, *second);
            MainThread::returned(WorkKind::Worker, std::move(second));
            MainThread::returned(WorkKind::Network, std::move(first));
        }
    };
    SceneObject::create("hasty")->addComponent<Hasty>();
    // A job that comes back in the frame it began in still waits for the next one.
    EXPECT_THAT(step(), ElementsAre());
    EXPECT_THAT(step(), ElementsAre("first", "second"));
    FrameLoop::happened(WindowEvent::FocusLost);
    EXPECT_THAT(step(), ElementsAre());
    EXPECT_THAT(step(), ElementsAre("first", "second"));
}

TEST_F(Frames, ServeSemaphoresInOrder)
{
    const Semaphore slots(1);
    // Each coroutine has its own copy of the semaphore, yet all copies share the same slots, as
    // the count at the end shows.
    constexpr auto enter = [](Semaphore slots, std::string name) -> Task<> {
        co_await slots.wait();
        note(name);
        // The first keeps its slot until the test gives it back. The others pass theirs on at
        // once, so a single release() lets both through, without a step.
        if (name != "first") slots.release();
    };
    forget(enter(slots, "first"));
    forget(enter(slots, "second"));
    forget(enter(slots, "third"));
    EXPECT_THAT(notes, ElementsAre("first"));
    slots.release();
    EXPECT_THAT(notes, ElementsAre("first", "second", "third"));
    EXPECT_EQ(slots.freeSlots(), 1);
}

TEST_F(Frames, StopRoutinesWithTheirObject)
{
    const auto object = SceneObject::create("object");
    const auto routine = object->startRoutine(threeSteps());
    // A routine runs up to its first co_yield inside startRoutine().
    EXPECT_THAT(notes, ElementsAre("routine 1"));
    object->setActive(false);
    object->setActive(true);
    // Sleeping ends a routine for good; waking the object doesn't resume it.
    EXPECT_FALSE(routine.running());
    EXPECT_THAT(step(), ElementsAre());
    const auto whole = [](int) -> Routine {
        // Waits for the inner routine to end before going on, and takes one step for each of its
        // own.
        co_yield threeSteps();
        co_yield Routine::Seconds{0.05};
        note("end");
    };
    const auto nested = object->startRoutine(whole(1));
    EXPECT_THAT(step(), ElementsAre("routine 2"));
    EXPECT_THAT(step(), ElementsAre("routine 3"));
    step(0.03);
    EXPECT_TRUE(nested.running());
    // 0.03 and 0.03 seconds make 0.06, past the 0.05 of the wait.
    EXPECT_THAT(step(0.03), ElementsAre("end"));
    EXPECT_TRUE(nested.ended().done());
}

}
}
