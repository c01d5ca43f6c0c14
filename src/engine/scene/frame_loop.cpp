/*
 * Runs the game one frame at a time and turns window events into pauses, focus changes and the end
 * of the game. happened() and quit() only take note; the next step() acts on it before anything
 * else of the game moves. Pausing and ending share one path that settles the workers and then
 * saves. All of this state lives in `program` and goes with the run.
 */
#include "engine/scene/frame_loop.h"

#include "engine/core/clock.h"
#include "engine/core/job_frames.h"
#include "engine/core/main_thread.h"
#include "engine/core/per_run.h"
#include "engine/core/waits.h"
#include "engine/device/notifications.h"
#include "engine/files/preferences.h"
#include "engine/input/input.h"
#include "engine/input/pointer.h"
#include "engine/net/http.h"
#include "engine/scene/scene_tree.h"
#include "engine/scene/scenes.h"
#include "engine/ui/ui_frame.h"

namespace quarrytide {

namespace {
struct ProgramState {
    std::vector<WindowEvent> windowEvents;
    bool paused = false;
    bool focused = true;
    bool quitting = false;
    bool ended = false;
};
PerRun<ProgramState> program;

// A pause may wait twice: up to 2500 ms before it begins and up to 5000 ms while saving.
constexpr int64_t longestSettling = 5000; // ms that a pause waits for the workers

// The results of workers may store more.
void saveEverything()
{
    MainThread::settle(WorkKind::Worker, longestSettling);
    Preferences::flush();
}

// The player may let go over another window, and the game would never hear of it.
void focusGame(bool focus)
{
    if (std::exchange(program->focused, focus) == focus) return;
    if (!focus) Input::happened({InputEvent::Kind::Lost});
    SceneTree::focus(focus);
}

void endGame()
{
    // pause(true) would return at once here, without saving.
    if (program->paused)
        saveEverything(); // what came in since the pause
    else
        FrameLoop::pause(true);
    program->ended = true;
}

void handleWindowEvents()
{
    // Emptying the queue first leaves events that arrive during the handling for the next step.
    for (const WindowEvent event : std::exchange(program->windowEvents, {})) {
        switch (event) {
        case WindowEvent::Hidden:
            FrameLoop::pause(true);
            break;
        case WindowEvent::Shown:
            FrameLoop::pause(false);
            break;
        case WindowEvent::FocusLost:
            focusGame(false);
            break;
        case WindowEvent::FocusGained:
            focusGame(true);
            break;
        case WindowEvent::Closed:
            program->quitting = true;
            break;
        }
    }
    // Stands after the loop because quit() sets the flag without an event. `ended` keeps the game
    // from ending twice.
    if (program->quitting && !program->ended) endGame();
}
}

void FrameLoop::pause(bool pause)
{
    if (program->paused == pause) return;
    // Flows that wait for a worker go on before the pause begins. Within it they would find the game's time frozen.
    if (pause) MainThread::settle(WorkKind::Worker, longestSettling / 2);
    // Set before the callbacks, so that isPaused() already gives them the new answer.
    program->paused = pause;
    if (pause) Input::happened({InputEvent::Kind::Lost});
    SceneTree::pause(pause);
    // Comes after the paused() callbacks, so that preferences they change are written as well.
    if (pause) saveEverything();
}

void FrameLoop::step(double seconds)
{
    frame_steps::countJobFrame();
    Notifications::current().lookAtClock();
    // Has to come before the check below: the event that ends a pause arrives while the game is
    // paused.
    handleWindowEvents();
    if (program->paused) return;
    Clock::advance(seconds);
    Input::beginFrame();
    Scenes::step();
    // Newcomers get start() before a pointer event or frame callback can reach them.
    SceneTree::startPass();
    Pointer::deliver();
    SceneTree::frameCallbacks();
    MainThread::deliver();
    frame_steps::resumeDueWaits();
    Routines::step();
    SceneTree::lateCallbacks();
    // Objects made during this frame are started here, before layout and drawing meet them.
    SceneTree::startUntilNoneIsLeft();
    UiFrame::layOut();
    UiFrame::draw();
    frame_steps::resumeEndOfFrameWaits();
    // Follows the end-of-frame waits, so that what they destroy is swept in the same frame.
    SceneTree::sweep();
    Graveyard::empty();
}

void FrameLoop::happened(WindowEvent event)
{
    program->windowEvents.push_back(event);
}
bool FrameLoop::isPaused()
{
    return program->paused;
}
bool FrameLoop::isInFront()
{
    return program->focused && !program->paused;
}
void FrameLoop::quit()
{
    program->quitting = true;
}
bool FrameLoop::hasEnded()
{
    return program->ended;
}

void FrameLoop::endRun()
{
    Http::stop();
    Workers::stop();
    PerRunBase::endRun();
}

}
