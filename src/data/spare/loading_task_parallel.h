#pragma once

#include "data/loading/loading_task.h"

namespace quarrytide {

// Runs two tasks side by side and reports the mean of their progress. It ends when both have ended.
class LoadingTaskParallel final : public LoadingTask {
public:
    LoadingTaskParallel(Own<LoadingTask> taskA, Own<LoadingTask> taskB);

    void prepare() override;
    Task<> start(CallbackPercents newPercents) override;

private:
    void report() const;

    Own<LoadingTask> taskA, taskB;
    int taskAPercents = 0, taskBPercents = 0;
    CallbackPercents percentsCallback;
};

}
