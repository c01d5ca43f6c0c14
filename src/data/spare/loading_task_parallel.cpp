/*
 * Starts two tasks before waiting for either and merges their progress. Each task gets a callback
 * that stores its percents in its own field and then has report() pass on the mean.
 */
#include "data/spare/loading_task_parallel.h"

#include "engine/core/waits.h"

#include <utility>

namespace quarrytide {

LoadingTaskParallel::LoadingTaskParallel(Own<LoadingTask> taskA, Own<LoadingTask> taskB)
    : taskA(std::move(taskA))
    , taskB(std::move(taskB))
{
}

void LoadingTaskParallel::prepare()
{
    taskA->prepare();
    taskB->prepare();
}

Task<> LoadingTaskParallel::start(CallbackPercents newPercents)
{
    // Must be set before the tasks start, because report() calls it as soon as one of them
    // reports.
    percentsCallback = std::move(newPercents);
    // The callbacks write into fields of this object through a reference, so each holds an owner
    // of it and the fields can't go first.
    const auto reportingInto = [self = ownOf(*this)](int& share) -> CallbackPercents {
        return [self, &share](int percents) {
            share = percents;
            self->report();
        };
    };
    const Task<> taskAFinished = taskA->start(reportingInto(taskAPercents));
    const Task<> taskBFinished = taskB->start(reportingInto(taskBPercents));
    co_await whenAll({taskAFinished, taskBFinished});
    // Reached only when the wait ends without throwing. It fills the progress even if a task never
    // reported 100 itself.
    percentsCallback(100);
}

void LoadingTaskParallel::report() const
{
    // Whole-number mean: 50 and 25 give 37.
    percentsCallback((taskAPercents + taskBPercents) / 2);
}

}
