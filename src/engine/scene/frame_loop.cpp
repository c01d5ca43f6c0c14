#include "engine/scene/frame_loop.h"

#include "engine/core/clock.h"
#include "engine/core/main_thread.h"
#include "engine/core/per_run.h"
#include "engine/core/waits.h"
#include "engine/files/preferences.h"
#include "engine/scene/scene_tree.h"
#include "engine/scene/scenes.h"

namespace quarrytide {

namespace {
struct ProgramState {
    bool paused = false;
    bool quitting = false;
};
PerRun<ProgramState> program;

constexpr int64_t longestSettling = 5000; // ms that a pause waits for the workers
}

void FrameLoop::step(double seconds)
{
    Clock::advance(seconds);
    Scenes::step();
    SceneTree::startPass();
    SceneTree::frameCallbacks();
    MainThread::deliver();
    frame_steps::resumeDueWaits();
    Routines::step();
    SceneTree::lateCallbacks();
    SceneTree::startUntilNoneIsLeft();
    frame_steps::resumeEndOfFrameWaits();
    SceneTree::sweep();
    Graveyard::empty();
}

void FrameLoop::pause(bool pause)
{
    if (std::exchange(program->paused, pause) == pause) return;
    SceneTree::pause(pause);
    if (!pause) return;
    MainThread::settle(WorkKind::Worker, longestSettling);
    Preferences::flush();
}

bool FrameLoop::isPaused()
{
    return program->paused;
}
void FrameLoop::quit()
{
    program->quitting = true;
}
bool FrameLoop::isQuitting()
{
    return program->quitting;
}

void FrameLoop::endRun()
{
    Workers::stop();
    Tasks::endRun();
    PerRunBase::endRun();
    Graveyard::empty();
}

}
