#pragma once

#include "engine/core/task.h"

namespace quarrytide {

// One budget of 40 ms a frame, shared by all loading: when it is used up, the next step waits for the next frame. It
// counts from the frame's first question.
struct LoadingTimer {
    static constexpr float MAX_MILLISECONDS_FOR_LOADING = 40;

    static bool isTimeForPause();
    static Task<> makeAPause(); // ends at once while the budget lasts
    static void resetTime(); // begins the frame's budget, if nobody has
};

}
