#pragma once

#include "engine/core/waits.h"

#include <functional>

namespace quarrytide {

// Runs an action in the next frame's task step.
struct Later {
    static Task<> runAsync(std::function<void()> fn)
    {
        co_await nextFrame();
        if (fn) fn();
    }
    static void run(std::function<void()> fn) { forget(runAsync(std::move(fn))); }
};

}
