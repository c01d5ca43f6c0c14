#pragma once

#include "engine/core/task.h"

namespace quarrytide {

// Serves callers that want a callback instead of awaiting a flow. The callback, which may be empty, is called once,
// with the flow's result or without.
template <class T, class Callback>
Task<> callAfter(Task<T> flow, Callback callback)
{
    if constexpr (std::invocable<Callback>) {
        co_await flow;
        if (callback) callback();
    } else {
        T result = co_await flow;
        if (callback) callback(std::move(result));
    }
}

}
