#pragma once

#include "engine/core/main_thread.h"
#include "engine/scene/routine.h"

namespace quarrytide {

// Takes costly work off the main thread and brings the outcome back to it. The work gets its input by value and touches
// nothing else of the game.
class SeparateThread {
public:
    using Callback = std::function<void(std::exception_ptr)>; // Receives null when the work succeeded.

    // The task ends on the main thread, in the next frame's task step, with what the work returned or threw.
    template <class Action>
    static auto runOnThreadPool(Action action)
    {
        return onWorker(std::move(action));
    }

    // The callback runs on the main thread, through UIThread's queue.
    static void executeInSeparateThread(std::function<void()> task, Callback callback);

    // For routines to wait for; without a callback a failure reaches the log.
    static Routine executeInSeparateThreadAndWait(std::function<void()> task, Callback callback = logFailure);

private:
    static void logFailure(std::exception_ptr failure);
};

}
