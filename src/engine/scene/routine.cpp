/*
 * Steps coroutines along with the frames. start() lists a routine and runs its first step; after
 * that step() ends those whose object is gone or inactive and hands those that are due to
 * advance(), which resumes the innermost routine until one yields a wait. Stopping only marks the
 * list entry, and step() removes it later.
 */
#include "engine/scene/routine.h"

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/per_run.h"
#include "engine/scene/scene_object.h"

namespace quarrytide {

struct RunningRoutine::State {
    Ref<SceneObject> host;
    std::vector<Routine> stack; // the innermost nested routine last
    Completion<> ended;
    int afterFrame = 0;
    double gameSeconds = 0;
    Task<> load;
    bool stopped = false;
    bool inStep = false;

    bool due() const
    {
        // A wait that begins in frame 10 is over in frame 11 at the earliest, even if its task is
        // already done. Seconds{1.5} yielded at game time 4 also holds until 5.5.
        return Clock::frame() > afterFrame && Clock::gameSeconds() >= gameSeconds && (!load || load.done());
    }
    void end()
    {
        stopped = true;
        // A running coroutine must not be destroyed. advance() calls end() again once the
        // coroutine is suspended.
        if (inStep) return; // the step ends first
        stack.clear();
        ended.set();
    }
};

namespace {
// An object may hold the handle of a routine that keeps this very object alive. The end of the run parts the two.
struct RunningList : std::vector<std::shared_ptr<RunningRoutine::State>> {
    ~RunningList()
    {
        for (const auto& state : *this) state->stack.clear();
    }
};
PerRun<RunningList> running;
}

void RunningRoutine::stop() const
{
    if (state && !state->stopped) state->end();
}

bool RunningRoutine::running() const
{
    // Still true after a routine stops itself, until its current step is over.
    return state && !state->ended.done();
}
Task<> RunningRoutine::ended() const
{
    return state ? state->ended.task() : finishedTask();
}

RunningRoutine Routines::start(Ref<SceneObject> host, Routine routine)
{
    RunningRoutine started;
    started.state = std::make_shared<RunningRoutine::State>();
    started.state->host = host;
    started.state->stack.push_back(std::move(routine));
    running->push_back(started.state); // before its first step, which may put the object to sleep
    if (host && host->active())
        advance(*started.state);
    else
        started.state->end();
    return started;
}

void Routines::stopAllOf(const SceneObject& host)
{
    // Works on a copy: destroying a routine's locals can run code that starts another one and so
    // grows the list.
    for (const auto& state : std::vector(running->begin(), running->end()))
        if (state->host.lingering() == &host && !state->stopped) state->end();
}

void Routines::step()
{
    // Routines started during this loop land beyond `count`. They have had their first step and go
    // on in the next frame.
    const size_t count = running->size();
    for (size_t i = 0; i < count; ++i) {
        // The copied pointer and the index both survive a push_back() that moves the list.
        const auto state = (*running)[i];
        if (state->stopped) continue;
        // Checked before due(), so that a routine ends with its object even in the middle of a
        // long wait.
        if (!state->host || !state->host->active())
            state->end();
        else if (state->due())
            advance(*state);
    }
    // Entries leave the list only here, which keeps the indices above valid.
    std::erase_if(*running, [](const auto& state) { return state->stopped; });
}

void Routines::advance(RunningRoutine::State& state)
{
    state.inStep = true;
    // Ends early when the routine stops itself or its object goes to sleep during the step.
    while (!state.stack.empty() && !state.stopped) {
        const auto handle = state.stack.back().handle;
        handle.resume();
        if (handle.done()) {
            // A failure in a nested routine ends the whole stack; the outer ones don't go on.
            if (const auto failure = handle.promise().failure) {
                logException(failure);
                state.stopped = true;
            }
            // The outer routine continues in this same step, so a nested one that ends costs no
            // extra frame.
            state.stack.pop_back();
            continue;
        }
        auto next = std::exchange(handle.promise().next, {});
        if (auto* nested = std::get_if<Routine>(&next)) {
            state.stack.push_back(std::move(*nested));
            continue;
        }
        // Resets all three conditions, so that nothing of the previous wait holds back the next
        // one.
        state.afterFrame = Clock::frame();
        state.gameSeconds = 0;
        state.load = {};
        if (const auto* time = std::get_if<Routine::Seconds>(&next))
            state.gameSeconds = Clock::gameSeconds() + time->seconds;
        if (auto* load = std::get_if<Task<>>(&next)) state.load = std::move(*load);
        break;
    }
    state.inStep = false;
    // Also completes a stop() that came during the step, when end() could only set the flag.
    if (state.stack.empty() || state.stopped) state.end();
}

}
