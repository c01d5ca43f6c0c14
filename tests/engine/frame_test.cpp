#include "engine/core/waits.h"
#include "kit/game_test.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;

std::vector<std::string> notes;
void note(const std::string& text)
{
    notes.push_back(text);
}

struct Frames : GameTest {
    Frames() { notes.clear(); }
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

struct Tween : Component {
    static constexpr FrameGroup frameGroup = FrameGroup::Tweens;
    void everyFrame() override { note("tweens"); }
};

Routine threeSteps()
{
    note("routine 1");
    co_yield nextStep;
    note("routine 2");
    co_yield nextStep;
    note("routine 3");
}

Task<> noteAfter(std::string text, Task<bool> wait)
{
    co_await wait;
    note(text);
}

TEST_F(Frames, RunEachStepInItsPlace)
{
    Scenes::add("scene", [](Ref<SceneObject> root) { root->addComponent<Witness>("scene "); });
    const auto object = SceneObject::create("object");
    object->addComponent<Tween>();
    object->addComponent<Witness>();
    EXPECT_THAT(notes, ElementsAre("created", "enabled"));
    object->startRoutine(threeSteps());
    forget(noteAfter("end of frame", endOfFrame()));
    forget(noteAfter("next frame", nextFrame()));
    forget(noteAfter("0 ms", delay(0)));
    const auto load = Scenes::load("scene");
    EXPECT_THAT(step(),
        ElementsAre("scene created", "scene enabled", "start", "scene start", "frame", "scene frame", "tweens",
            "next frame", "0 ms", "routine 2", "late", "scene late", "end of frame"));
    object->destroy();
    EXPECT_FALSE(object);
    EXPECT_THAT(step(), ElementsAre("scene frame", "scene late", "disabled", "destroyed"));
}

TEST_F(Frames, GiveNewcomersTheirStartBeforeDrawingAndTheirFirstFrameNext)
{
    forget([]() -> Task<> {
        co_await nextFrame();
        SceneObject::create("late comer")->addComponent<Witness>();
    }());
    EXPECT_THAT(step(), ElementsAre("created", "enabled", "start"));
    EXPECT_THAT(step(), ElementsAre("frame", "late"));
}

struct Quitter : Component {
    std::string when;
    explicit Quitter(std::string when)
        : when(std::move(when))
    {
    }
    void created() override { leave("created"); }
    void enabled() override { leave("enabled"); }
    void start() override { leave("start"); }
    void everyFrame() override { leave("frame"); }
    void leave(const std::string& now)
    {
        note(now);
        if (now == when) object()->destroy();
    }
    void destroyed() override { note("destroyed"); }
};

TEST_F(Frames, LetObjectsDestroyThemselvesInAnyCallback)
{
    for (const std::string when : {"created", "enabled", "start", "frame"}) {
        notes.clear();
        const auto object = SceneObject::create("quitter");
        object->addComponent<Quitter>(when);
        FrameLoop::step(0.01);
        EXPECT_FALSE(object);
        ASSERT_GE(notes.size(), 2u);
        EXPECT_EQ(notes[notes.size() - 2], when);
        EXPECT_EQ(notes.back(), "destroyed");
        EXPECT_THAT(step(), ElementsAre());
    }
}

struct Outliver : Component {
    Task<> outlive()
    {
        co_await delay(30);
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
    EXPECT_THAT(step(0.02), ElementsAre("object gone"));
}

TEST_F(Frames, CallBackWholeTreesParentFirst)
{
    const auto parent = SceneObject::create("parent");
    parent->addComponent<Witness>("parent ");
    SceneObject::create("child", parent)->addComponent<Witness>("child ");
    notes.clear();
    parent->setActive(false);
    EXPECT_THAT(notes, ElementsAre("parent disabled", "child disabled"));
    EXPECT_THAT(step(), ElementsAre());
    parent->setActive(true);
    parent->destroy();
    EXPECT_THAT(step(), ElementsAre("parent disabled", "child disabled", "parent destroyed", "child destroyed"));
}

TEST_F(Frames, HoldScenesBackUntilTheyAreAllowed)
{
    Scenes::add("scene", [](Ref<SceneObject> root) { root->addComponent<Witness>(); });
    Scenes::add("broken", [](Ref<SceneObject>) { throw std::runtime_error("no such picture"); });
    const auto held = Scenes::load("scene", Activation::Held);
    const auto unknown = Scenes::load("nowhere").done();
    const auto broken = Scenes::load("broken").done();
    EXPECT_THAT(step(), ElementsAre());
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
    EXPECT_FALSE(cancelled.result());
    later(0.05);
    step(0.01);
    EXPECT_TRUE(byRealTime.result());
    EXPECT_FALSE(byFrameTime.done());
    step(5); // a stall counts as a tenth of a second
    EXPECT_TRUE(byFrameTime.result());
    EXPECT_FLOAT_EQ(Clock::frameSeconds(), 0.1f);
}

TEST_F(Frames, BringWorkersResultsAndFailuresBack)
{
    holdBack(WorkKind::Worker);
    const auto sum = onWorker([] { return 2 + 2; });
    const auto failure = onWorker([]() -> int { throw std::runtime_error("broken record"); });
    step();
    EXPECT_FALSE(sum.done());
    release(WorkKind::Worker);
    step();
    EXPECT_EQ(sum.result(), 4);
    EXPECT_THROW(failure.result(), std::runtime_error);
}

TEST_F(Frames, ServeSemaphoresInOrder)
{
    const Semaphore slots(1);
    constexpr auto enter = [](Semaphore slots, std::string name) -> Task<> {
        co_await slots.wait();
        note(name);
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
    EXPECT_THAT(notes, ElementsAre("routine 1"));
    object->setActive(false);
    object->setActive(true);
    EXPECT_FALSE(routine.running());
    EXPECT_THAT(step(), ElementsAre());
    const auto whole = [](int) -> Routine {
        co_yield threeSteps();
        co_yield Routine::Seconds{0.05};
        note("end");
    };
    const auto nested = object->startRoutine(whole(1));
    EXPECT_THAT(step(), ElementsAre("routine 2"));
    EXPECT_THAT(step(), ElementsAre("routine 3"));
    step(0.03);
    EXPECT_TRUE(nested.running());
    EXPECT_THAT(step(0.03), ElementsAre("end"));
    EXPECT_TRUE(nested.ended().done());
}

}
}
