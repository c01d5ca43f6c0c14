#include "data/loading/loading_task.h"

#include "data/loading/loading_timer.h"
#include "engine/core/numbers.h"

namespace quarrytide {

// ---- LoadingTaskList ----------------------------------------------------------------------------------------------

Own<LoadingTask> LoadingTaskList::createFromList(const std::vector<Own<LoadingTask>>& tasks)
{
    if (tasks.empty()) return LoadingTaskSimple::createEmpty();
    const auto list = make<LoadingTaskList>();
    for (const auto& task : tasks) list->addTask(task, roundToInt(100.0 / static_cast<double>(tasks.size())));
    return list;
}

void LoadingTaskList::prepare()
{
    for (const auto& entry : pendingTasks) entry.task->prepare();
}

Task<> LoadingTaskList::start(CallbackPercents newPercents)
{
    LoadingTimer::resetTime();
    int finishedPercents = 0;
    for (const auto& [task, percents] : std::exchange(pendingTasks, {})) {
        const double multiplier = static_cast<float>(percents) / 100;
        if (task->isAsync())
            co_await task->start(
                [newPercents, finishedPercents, multiplier, last = std::optional<int>()](int p) mutable {
                    if (std::exchange(last, p) != p) newPercents(finishedPercents + roundToInt(multiplier * p));
                });
        else
            task->startSync();
        finishedPercents += percents;
        newPercents(finishedPercents);
        co_await LoadingTimer::makeAPause();
    }
    newPercents(100);
}

// ---- Single steps -------------------------------------------------------------------------------------------------

namespace {
struct LoadingTaskSync final : LoadingTask {
    CallbackVoid task;

    explicit LoadingTaskSync(CallbackVoid task)
        : task(std::move(task))
    {
    }
    bool isAsync() const override { return false; }
    void startSync() override
    {
        if (task) task();
    }
    Task<> start(CallbackPercents) override
    {
        startSync();
        co_return;
    }
};

struct AsyncStep final : LoadingTask {
    std::function<Task<>(CallbackPercents)> task;

    explicit AsyncStep(std::function<Task<>(CallbackPercents)> task)
        : task(std::move(task))
    {
    }
    Task<> start(CallbackPercents newPercents) override { co_await task(std::move(newPercents)); }
};
}

LoadingTaskSimple::LoadingTaskSimple(TaskDelegate mainFn, CallbackVoid startFn)
    : mainFn(std::move(mainFn))
    , startFn(std::move(startFn))
{
}

Own<LoadingTask> LoadingTaskSimple::create(std::function<void(CallbackVoid)> simple)
{
    return make<LoadingTaskSimple>(
        [simple = std::move(simple)](const CallbackPercents&, CallbackVoid done) { simple(std::move(done)); });
}

Own<LoadingTask> LoadingTaskSimple::createSync(CallbackVoid task)
{
    return make<LoadingTaskSync>(std::move(task));
}

void LoadingTaskSimple::prepare()
{
    if (startFn) startFn();
}

Task<> LoadingTaskSimple::start(CallbackPercents newPercents)
{
    const Completion<> ended;
    if (mainFn)
        mainFn(newPercents, [ended] { ended.set(); });
    else
        ended.set();
    co_await ended;
    newPercents(100);
}

Own<LoadingTask> LoadingTaskAsync::create(std::function<Task<>()> fn)
{
    return create([fn = std::move(fn)](const CallbackPercents&) { return fn(); });
}

Own<LoadingTask> LoadingTaskAsync::create(std::function<Task<>(CallbackPercents)> fn)
{
    return make<AsyncStep>(std::move(fn));
}

Task<> LoadingTaskDelayed::start(CallbackPercents newPercents)
{
    const auto task = creator();
    task->prepare();
    co_await task->start(std::move(newPercents));
}

}
