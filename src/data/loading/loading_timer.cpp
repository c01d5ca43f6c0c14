/*
 * Measures how long loading has run in the current frame and waits for the next frame once the
 * budget is spent. The frame number and the start time sit in one shared record, which resetTime()
 * alone changes. Nothing interrupts work in progress: the limit takes effect only where a step
 * awaits makeAPause().
 */
#include "data/loading/loading_timer.h"

#include "engine/core/clock.h"
#include "engine/core/per_run.h"
#include "engine/core/waits.h"

namespace quarrytide {

namespace {
constexpr auto MAX_TIMER_TICKS_FOR_LOADING =
    static_cast<int64_t>(LoadingTimer::MAX_MILLISECONDS_FOR_LOADING * 1e6F); // A tick is a nanosecond.

struct LoadingBudget {
    int lastTimeDetectedFrameId = -1;
    int64_t startedAt = 0;
};
PerRun<LoadingBudget> budget;
}

void LoadingTimer::resetTime()
{
    // exchange() stores the current frame and hands back the one before, so only the first call in
    // a frame sets the start time.
    if (std::exchange(budget->lastTimeDetectedFrameId, Clock::frame()) != Clock::frame())
        budget->startedAt = Clock::monotonicNanoseconds();
}

bool LoadingTimer::isTimeForPause()
{
    // Must come before the subtraction, or the first question in a frame would measure from an
    // older frame.
    resetTime();
    return Clock::monotonicNanoseconds() - budget->startedAt >= MAX_TIMER_TICKS_FOR_LOADING;
}

Task<> LoadingTimer::makeAPause()
{
    if (!isTimeForPause()) co_return;
    onPauseBreakStart();
    co_await nextFrame();
    // Starts the new frame's budget as the work resumes. The budget is not asked again, so one
    // call waits for one frame at most.
    resetTime();
}

}
