/*
 * Checks what components hear, and in which order, when the window is hidden, shown, loses focus
 * or closes, and which work is finished before that. The components add to one shared list of
 * notes. The fixture's after empties the list, reports an event, plays one step and returns what
 * was noted, so each expectation covers a single event.
 */
#include "engine/core/enum_name.h"
#include "engine/core/waits.h"
#include "engine/files/preferences.h"
#include "engine/input/collider.h"
#include "engine/input/pointer_listener.h"
#include "kit/game_test.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Global, since the components have no way to the fixture; the constructor empties it for each
// test.
std::vector<std::string> pauseNotes;

struct Pauses : GameTest {
    Pauses() { pauseNotes.clear(); }
    std::vector<std::string> after(WindowEvent event)
    {
        pauseNotes.clear();
        FrameLoop::happened(event);
        step();
        return pauseNotes;
    }
};

template <PauseRole Role>
struct Pausing : Component {
    static constexpr PauseRole pauseRole = Role;
    void paused(bool pause) override { pauseNotes.push_back(enumName(Role) + (pause ? " pauses" : " resumes")); }
};

struct Focused : Component {
    void focused(bool focus) override { pauseNotes.emplace_back(focus ? "focus" : "no focus"); }
    void everyFrame() override { pauseNotes.emplace_back("frame"); }
};

TEST_F(Pauses, ReachTheTickerFirstAndTheTimeTrackerLastAndTheOtherWayRound)
{
    const auto object = SceneObject::create("object");
    // Added in the opposite order to the one expected on pausing, so the order of the notes must
    // come from the roles.
    object->addComponent<Pausing<PauseRole::TimeTracker>>();
    object->addComponent<Pausing<PauseRole::Usual>>();
    object->addComponent<Pausing<PauseRole::Ticker>>();
    object->addComponent<Focused>();
    EXPECT_THAT(after(WindowEvent::Shown), ElementsAre("frame")); // as at the start of the program
    EXPECT_THAT(after(WindowEvent::FocusLost), ElementsAre("no focus", "frame"));
    EXPECT_THAT(after(WindowEvent::Hidden), ElementsAre("Ticker pauses", "Usual pauses", "TimeTracker pauses"));
    // A window that is already hidden pauses nobody twice, and no frame is played.
    EXPECT_THAT(after(WindowEvent::Hidden), IsEmpty());
    // Not the plain reverse: the TimeTracker comes first, but the Ticker still goes before the
    // Usual.
    EXPECT_THAT(
        after(WindowEvent::Shown), ElementsAre("TimeTracker resumes", "Ticker resumes", "Usual resumes", "frame"));
}

struct Pressed : Component, PointerListener {
    void pressed(bool down) override { pauseNotes.emplace_back(down ? "press" : "release"); }
    void clicked() override { pauseNotes.emplace_back("click"); }
};

TEST_F(Pauses, LetGoOfWhatWasPressed)
{
    SceneObject::create("Camera")->addComponent<Camera>();
    const auto button = SceneObject::create("button");
    button->addComponent<BoxCollider>();
    button->addComponent<Pressed>();
    press("button");
    // Hiding sends no release. It comes with the next Shown, and without a click, so a press that
    // was interrupted triggers nothing.
    EXPECT_THAT(after(WindowEvent::Hidden), IsEmpty());
    EXPECT_THAT(after(WindowEvent::Shown), ElementsAre("release"));
    EXPECT_FALSE(Input::mouseHeld());
}

TEST_F(Pauses, BeginOnlyWhenTheFlowsThatWaitForAWorkerHaveGoneOn)
{
    SceneObject::create("object")->addComponent<Pausing<PauseRole::Usual>>();
    // The flow is suspended at the worker when the window hides; its continuation must be noted
    // before the pause.
    forget([]() -> Task<> {
        co_await onWorker([] { });
        pauseNotes.emplace_back("the flow goes on");
    }());
    EXPECT_THAT(after(WindowEvent::Hidden), ElementsAre("the flow goes on", "Usual pauses"));
}

// Saves as the queue of unsent actions does: a worker builds the text, and what follows its result stores it.
struct Saving : Component {
    static constexpr PauseRole pauseRole = PauseRole::Ticker;
    void paused(bool pause) override
    {
        if (pause) forget(save());
    }
    Task<> save()
    {
        const std::string text = co_await onWorker([] { return std::string("enciphered"); });
        // The second job starts only after the first has returned, so waiting for the workers just
        // once would lose the save.
        Preferences::set("queue", text + co_await onWorker([] { return std::string(" twice"); }));
    }
};

TEST_F(Pauses, LeaveNothingUnsavedWhenTheWindowCloses)
{
    for (const bool closedByPlayer : {true, false}) {
        SceneObject::create("saving")->addComponent<Saving>();
        // Ending the program pauses the components but plays no further frame, so the count stays
        // the same over three steps.
        const int frame = Clock::frame();
        if (closedByPlayer)
            FrameLoop::happened(WindowEvent::Closed);
        else
            FrameLoop::quit();
        step(3);
        EXPECT_TRUE(FrameLoop::hasEnded());
        EXPECT_EQ(Clock::frame(), frame);
        restart();
        EXPECT_EQ(Preferences::text("queue"), "enciphered twice");
        // Otherwise the second round could pass on the text saved by the first.
        Preferences::remove("queue");
    }
}

}
}
