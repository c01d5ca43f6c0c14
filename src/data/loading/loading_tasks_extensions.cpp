/*
 * Lets the two kinds of loading task run inside each other. An older task becomes a leaf of a tree
 * through a wrapper that prepares it, starts it and passes its percents on to the context. A tree
 * becomes an older task by getting a runner of its own, and the code here then reports progress
 * only once, at the end.
 */
#include "data/loading/loading_tasks_extensions.h"

#include "data/loading/loading_task_runner.h"
#include "engine/core/waits.h"

namespace quarrytide {

namespace {
struct V1MigrationLoadingTask final : ILoadingTaskV2 {
    Own<LoadingTask> mainTask;
    std::string id;

    V1MigrationLoadingTask(Own<LoadingTask> mainTask, std::string id)
        : mainTask(std::move(mainTask))
        , id(std::move(id))
    {
    }
    std::string taskId() const override { return id; }
    std::vector<ChildLoadingTaskV2> getChildTasks() override { return {}; }
    Task<> execute(Own<ILoadingTaskContext> context) override
    {
        // Comes first on both paths. A synchronous task gets no callback, so nothing is reported
        // for it here.
        mainTask->prepare();
        if (mainTask->isAsync())
            co_await mainTask->start(LoadingTasksExtensions::getPercentsCallback(context));
        else
            mainTask->startSync();
    }
};

// Takes its parameters by value, so that task and callback live in the coroutine's frame until the
// run has ended. If the run throws, the 100 is not reported.
Task<> executeAndReport(Own<ILoadingTaskV2> task, CallbackPercents percents)
{
    co_await LoadingTasksExtensions::executeTask(task);
    percents(100);
}
}

Task<> LoadingTasksExtensions::waitFor(Own<ILoadingTaskContext> context, LoadingRequirement requirement)
{
    while (!context->isDone(requirement)) co_await nextFrame();
}

CallbackPercents LoadingTasksExtensions::getPercentsCallback(Own<ILoadingTaskContext> context)
{
    // Turns whole percents into the context's scale: 25 becomes 0.25. The callback holds on to the
    // context for as long as it exists itself.
    return [context](int percents) { context->setProgress(static_cast<float>(percents) * 0.01F); };
}

Own<ILoadingTaskV2> LoadingTasksExtensions::toV2(Own<LoadingTask> oldTask, std::string taskId)
{
    return make<V1MigrationLoadingTask>(std::move(oldTask), std::move(taskId));
}

Own<LoadingTask> LoadingTasksExtensions::toV1(Own<ILoadingTaskV2> task)
{
    return LoadingTaskAsync::create(
        [task](CallbackPercents percents) { return executeAndReport(task, std::move(percents)); });
}

Task<> LoadingTasksExtensions::executeTask(Own<ILoadingTaskV2> task)
{
    return make<LoadingTaskRunner>("V1.Wrap." + task->taskId(), task)->execute();
}

}
