/*
 * Holds waiting tasks in lists until a frame step finds them due or a token ends them. A wait is a
 * completion with three conditions, and the functions for frames, game time and real time each
 * fill in the ones they need. The token's list and the frame step's list hold copies of the same
 * completion, so whichever sets it first decides the answer. Cancelling resumes waiters at once,
 * while time is checked only in resumeDueWaits().
 */
#include "engine/core/waits.h"

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/per_run.h"

#include <algorithm>
#include <limits>

namespace quarrytide {

namespace {
struct Wait {
    Completion<bool> done;
    int afterFrame;
    double gameSeconds;
    double realSeconds;

    bool due() const
    {
        return Clock::frame() > afterFrame && Clock::gameSeconds() >= gameSeconds
            && Clock::realSeconds() >= realSeconds;
    }
};

// No clock is below this, so a wait with this value ignores that clock.
constexpr double always = -std::numeric_limits<double>::infinity();
PerRun<std::vector<Wait>> waits;
PerRun<std::vector<Completion<bool>>> endOfFrameWaits;

Task<bool> startWait(int afterFrame, double gameSeconds, double realSeconds, const CancellationToken& token = {})
{
    const Wait wait{{}, afterFrame, gameSeconds, realSeconds};
    // A token that is cancelled already sets the completion to false here, and the next line then
    // doesn't queue it.
    token.endWait(wait.done);
    if (!wait.done.done()) waits->push_back(wait);
    return wait.done.task();
}
}

struct CancellationToken::State {
    bool cancelled = false;
    bool disposed = false;
    std::vector<std::function<void()>> calls;
    std::vector<Completion<bool>> waits;
    size_t tidyAt = 16;
};

bool CancellationToken::cancelled() const
{
    return state && state->cancelled;
}

void CancellationToken::onCancel(std::function<void()> call) const
{
    if (!state) return;
    if (state->cancelled)
        call();
    else
        state->calls.push_back(std::move(call));
}

void CancellationToken::endWait(const Completion<bool>& wait) const
{
    if (!state) return;
    if (state->cancelled) {
        wait.set(false);
        return;
    }
    // Ended waits would pile up under a long-lived token. The limit grows with what remains: if 10
    // of 16 are still open, the next tidying comes at 36.
    if (state->waits.size() >= state->tidyAt) {
        std::erase_if(state->waits, [](const auto& old) { return old.done(); });
        state->tidyAt = 2 * state->waits.size() + 16;
    }
    state->waits.push_back(wait);
}

CancellationSource::CancellationSource()
{
    shared.state = std::make_shared<CancellationToken::State>();
}

void CancellationSource::cancel() const
{
    // Code resumed below may destroy this source, so the state needs an owner of its own. The flag
    // is set before anything runs, which makes a nested cancel() return at once.
    const auto state = shared.state;
    if (state->disposed || std::exchange(state->cancelled, true)) return;
    for (const auto& wait : std::exchange(state->waits, {})) wait.set(false);
    // The list is taken out first, since a call may reach the token again. One that throws is
    // logged and doesn't keep the others from running.
    for (const auto& call : std::exchange(state->calls, {})) {
        try {
            call();
        } catch (...) {
            logException(std::current_exception());
        }
    }
}

void CancellationSource::cancelAfter(double seconds) const
{
    // The source is a parameter because the coroutine keeps its own copy of it across the wait.
    constexpr auto wait = [](CancellationSource source, double seconds) -> Task<> {
        co_await delay(seconds * 1000);
        source.cancel();
    };
    forget(wait(*this, seconds));
}

void CancellationSource::dispose() const
{
    shared.state->disposed = true;
    // Frees what the calls captured. Waits stay registered and still end when their time comes.
    shared.state->calls.clear();
}

Task<bool> nextFrame()
{
    return frames(1);
}
Task<bool> frames(int count)
{
    // In frame 10, a count of 1 gives 10, which is due in frame 11, and a count of 3 gives 12, due
    // in frame 13.
    return startWait(Clock::frame() + std::max(count, 1) - 1, always, always);
}

Task<bool> delay(double milliseconds, CancellationToken token)
{
    return startWait(Clock::frame(), Clock::gameSeconds() + milliseconds / 1000, always, token);
}

Task<bool> realDelay(double milliseconds, CancellationToken token)
{
    return startWait(Clock::frame(), always, Clock::realSeconds() + milliseconds / 1000, token);
}

Task<bool> endOfFrame()
{
    endOfFrameWaits->emplace_back();
    return endOfFrameWaits->back().task();
}

Task<> whenAll(std::vector<Task<>> tasks)
{
    std::exception_ptr failure;
    // Awaiting in list order makes the kept failure the first in the list, even if a later task
    // failed earlier.
    for (const auto& task : tasks) {
        try {
            co_await task;
        } catch (...) {
            if (!failure) failure = std::current_exception();
        }
    }
    if (failure) std::rethrow_exception(failure);
}

void frame_steps::resumeDueWaits()
{
    // Resumed code may start new waits. They go to the emptied list, so this loop stays valid and
    // doesn't look at them in the same step.
    const auto old = std::exchange(*waits, {});
    std::vector<Wait> kept;
    for (const auto& wait : old) {
        if (wait.done.done()) continue;
        if (wait.due())
            wait.done.set(true);
        else
            kept.push_back(wait);
    }
    // New waits began after the kept ones, so they go behind them.
    kept.insert(kept.end(), waits->begin(), waits->end());
    *waits = std::move(kept);
}

void frame_steps::resumeEndOfFrameWaits()
{
    for (const auto& wait : std::exchange(*endOfFrameWaits, {})) wait.set(true);
}

}
