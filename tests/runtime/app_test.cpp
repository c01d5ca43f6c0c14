/*
 * Pins down the order in which the runtime does its work: service creation, the per-second ticker,
 * queued and timed calls, signals, and calls coming from other threads. Callbacks write a word to
 * the shared events list, and the tests step the frame loop by hand and compare that list. Most
 * expectations are therefore about which frame something happens in and what comes before it, not
 * just whether it happens.
 */
#include "engine/core/main_thread.h"
#include "engine/scene/frame_loop.h"
#include "kit/log_lines.h"
#include "runtime/app/each_second.h"
#include "runtime/app/manager.h"
#include "runtime/app/ui_thread.h"
#include "runtime/spare/separate_thread.h"

#include <gmock/gmock.h>

#include <thread>

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Global so that services and lambdas without captures can write to it too. SetUp empties it,
// since it outlives each test.
std::vector<std::string> events;

struct Runtime : testing::Test {
    void SetUp() override { events.clear(); }
    // Services such as EachSecond are shared through Instance(), so the run is ended to keep one
    // test's listeners out of the next.
    void TearDown() override { FrameLoop::endRun(); }
    static std::vector<std::string> frame(double seconds = 0.01)
    {
        // Cleared before the step, so the result holds only what this frame caused. Anything noted
        // between two frames is lost unless it is checked first.
        events.clear();
        FrameLoop::step(seconds);
        return events;
    }
    static std::function<void()> note(std::string text)
    {
        return [text] { events.push_back(text); };
    }
};

// ---- Services -----------------------------------------------------------------------------------------------------

struct TestManager : Manager<TestManager> {
    TestManager() { events.emplace_back("new"); }
    ~TestManager() override { events.emplace_back("freed"); }
    void init() override { events.emplace_back("init"); }
    void onRelogin() override { events.emplace_back("relogin"); }
};

TEST_F(Runtime, MakesEachServiceOnceUntilALogin)
{
    // A relogin with no instance yet must not create one.
    TestManager::relogin();
    EXPECT_THAT(events, IsEmpty());
    auto& old = TestManager::Instance();
    EXPECT_EQ(&TestManager::Instance(), &old);
    TestManager::relogin();
    EXPECT_NE(&TestManager::Instance(), &old);
    EXPECT_FALSE(old.isInstanceActive()) << "and still there for its old listeners";
    EXPECT_TRUE(TestManager::Instance().isInstanceActive());
    // Neither "init" nor "freed" appears: Instance() does not call init here, and the replaced
    // service is kept alive past the relogin, which is why old may still be used above.
    EXPECT_THAT(events, ElementsAre("new", "relogin", "new"));
}

// ---- Ticker -------------------------------------------------------------------------------------------------------

TEST_F(Runtime, TicksOnceASecondFromTheFirstSecondOn)
{
    ManualSubjectContext context;
    auto& ticker = EachSecond::Instance();
    ticker.subjectEachSecond.subscribe(&context, note("subject"));
    ticker.signalEachSecond.AddUnownedListener(note("signal"));
    // With steps of 0.1 the first signal comes on the 11th frame and the next on the 21st, ten
    // frames later.
    for (int i = 0; i < 10; ++i) EXPECT_THAT(frame(0.1), IsEmpty());
    // The signal goes out ahead of the subject although the subject was subscribed first.
    EXPECT_THAT(frame(0.1), ElementsAre("signal", "subject"));
    for (int i = 0; i < 9; ++i) EXPECT_THAT(frame(0.1), IsEmpty());
    EXPECT_THAT(frame(0.1), ElementsAre("signal", "subject"));
    EXPECT_EQ(&EachSecond::Instance(), &ticker);
}

TEST_F(Runtime, RunsQueuedCallsBeforeTheFrameSignal)
{
    const LogLines log;
    EachSecond::Instance().signalEachFrame.AddUnownedListener(note("frame"));
    frame();
    EachSecond::onNextFrame([] {
        events.emplace_back("first");
        // A call queued while the queue is running waits for the next frame, so a call that queues
        // itself again cannot hold up the current one.
        EachSecond::onNextFrame(note("queued by the first"));
        // The failure is logged and does not stop the calls behind it.
        throw std::runtime_error("broken");
    });
    EachSecond::onNextFrame(note("second"));
    EXPECT_THAT(frame(), ElementsAre("first", "second", "frame"));
    EXPECT_THAT(frame(), ElementsAre("queued by the first", "frame"));
    EXPECT_THAT(log.lines(), ElementsAre("broken"));
}

TEST_F(Runtime, ForgetsATimedCallWithItsObject)
{
    const auto object = SceneObject::create("brief");
    EachSecond::waitSecondsInObject(object, 0.05, note("of the object"));
    EachSecond::waitSeconds(0.05, note("of the ticker"));
    object->destroy();
    // 0.04 is still short of the 0.05 delay. The second step reaches 0.08, when only the ticker's
    // call is left because the object was destroyed.
    EXPECT_THAT(frame(0.04), IsEmpty());
    EXPECT_THAT(frame(0.04), ElementsAre("of the ticker"));
}

TEST_F(Runtime, SignalsPauses)
{
    EachSecond::Instance().signalOnPause.AddUnownedListener(note("pause"));
    EachSecond::Instance().signalOnResume.AddUnownedListener(note("resume"));
    FrameLoop::pause(true);
    FrameLoop::pause(false);
    EXPECT_THAT(events, ElementsAre("pause", "resume"));
}

struct TickingWidget : Component {
    void onTick() { events.emplace_back("widget"); }
};

TEST_F(Runtime, StopsSignallingToThoseThatAreGone)
{
    const SignalVoid signal;
    const auto object = SceneObject::create("widget");
    const auto widget = object->addComponent<TickingWidget>();
    signal.AddListener(widget.get(), &TickingWidget::onTick);
    // This listener has no owner, so it goes on after the object is destroyed, and its captured
    // handle keeps object usable for the second call. The widget's listener ends with the widget,
    // giving one "widget" but two "tap".
    signal.AddUnownedListener([object] {
        events.emplace_back("tap");
        object->destroy();
    });
    signal.Invoke();
    signal.Invoke();
    EXPECT_THAT(events, ElementsAre("widget", "tap", "tap"));
}

// Turns a rejected AddListener overload into false instead of a build error, so the static_asserts
// below can check that listeners with captures, or wrapped in std::function, need a context.
template <class Listener>
constexpr bool listensWithoutOwner = requires(SignalVoid signal, Listener listener) { signal.AddListener(listener); };

TEST_F(Runtime, SignalsToAListenerThatCapturesOnlyWhileItsContextLasts)
{
    const auto capturing = [word = "tap"] { events.emplace_back(word); };
    static_assert(!listensWithoutOwner<decltype(capturing)> && !listensWithoutOwner<std::function<void()>>);
    static_assert(listensWithoutOwner<decltype([] { })>);

    const auto context = make<ManualSubjectContext>();
    const SignalVoid signal;
    signal.AddListener(context, capturing);
    SignalVoid().AddListener(context, capturing); // this signal is gone before the context ends
    signal.Invoke();
    context->unsubscribeAll();
    signal.Invoke();
    EXPECT_THAT(events, ElementsAre("tap"));
    EXPECT_THROW(signal.AddListener(Ref<ISubjectContext>(), capturing), NothingThere);
}

// ---- Threads ------------------------------------------------------------------------------------------------------

TEST_F(Runtime, RunsCallsOfOtherThreadsOneAFrame)
{
    const LogLines log;
    EachSecond::Instance();
    frame();
    std::thread([] {
        UIThread::switchToUiThread([] {
            events.emplace_back(UIThread::isUiThread() ? "main thread" : "other thread");
            throw std::runtime_error("broken");
        });
        UIThread::switchToUiThread(note("second"));
        // The join ensures that both calls are queued before the main thread steps again.
        EXPECT_FALSE(UIThread::isUiThread());
    }).join();
    // The first frame delivers nothing, then each frame runs one call. The exception thrown by the
    // first is logged and leaves the second in place.
    EXPECT_THAT(frame(), IsEmpty());
    EXPECT_THAT(frame(), ElementsAre("main thread"));
    EXPECT_THAT(frame(), ElementsAre("second"));
    EXPECT_THAT(frame(), IsEmpty());
    EXPECT_THAT(log.lines(), ElementsAre("broken"));
}

Routine waitForWork()
{
    // The routine stays suspended until the work is over and its failure handler has run, so
    // "done" follows the message even though the work threw.
    co_yield SeparateThread::executeInSeparateThreadAndWait([] { throw std::runtime_error("too heavy"); },
        [](std::exception_ptr failure) { events.push_back(messageOf(failure)); });
    events.emplace_back("done");
}

TEST_F(Runtime, BringsTheOutcomeOfWorkBackToTheMainThread)
{
    EachSecond::startRoutine(waitForWork());
    frame();
    MainThread::settle(WorkKind::Worker, 60'000);
    frame();
    // The handler runs in one frame and the routine resumes in the next, so the two events never
    // share a frame here.
    EXPECT_THAT(frame(), ElementsAre("too heavy"));
    EXPECT_THAT(frame(), ElementsAre("done"));
}

}
}
