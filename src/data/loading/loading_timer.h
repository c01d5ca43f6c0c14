#pragma once

#include "engine/core/task.h"

namespace quarrytide {

// One budget of 40 ms a frame, shared by all loading: when it is used up, the next step waits for the next frame. It
// counts from the frame's first question.
struct LoadingTimer {
    static constexpr float MAX_MILLISECONDS_FOR_LOADING = 40;

    static bool isTimeForPause();
    static Task<> makeAPause(); // Ends at once while the frame's time budget lasts.
    static void resetTime(); // Starts the frame's time budget unless it is running already.

private:
    static void onPauseBreakStart() { } // A place for a breakpoint: the loading is about to lose a frame.
};

}
