#pragma once

#include "data/loading/loading_task.h"

#include <utility>

namespace quarrytide {

// Runs a first-generation task by itself, outside any loading tree.
struct LoadingTaskExecutor {
    static Task<> execute(Own<LoadingTask> task, CallbackPercents callbackPercents = [](int) { })
    {
        task->prepare();
        co_await task->start(std::move(callbackPercents));
    }
};

}
