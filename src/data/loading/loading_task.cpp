/*
 * Runs first-generation steps and maps their percents onto those of the caller. A list prepares
 * all its entries, then start() takes them over and runs them in order: it awaits the async ones,
 * calls startSync() on the others and pauses after each. The single steps bring plain callbacks,
 * functions with a done callback and coroutines under the same interface. prepare() has to come
 * before start(), which empties the list that prepare() walks.
 */
#include "data/loading/loading_task.h"

#include "data/loading/loading_task_executor.h"
#include "data/loading/loading_timer.h"
#include "engine/core/numbers.h"

namespace quarrytide {

// ---- LoadingTaskList ----------------------------------------------------------------------------------------------

Own<LoadingTask> LoadingTaskList::createFromList(const std::vector<Own<LoadingTask>>& tasks)
{
    if (tasks.empty()) return LoadingTaskSimple::createEmpty();
    const auto list = make<LoadingTaskList>();
    // Shares are whole numbers: three tasks get 33 each, which makes 99. start() therefore reports
    // the final 100 by itself.
    for (const auto& task : tasks) list->addTask(task, roundToInt(100.0 / static_cast<double>(tasks.size())));
    return list;
}

Own<LoadingTask> LoadingTaskList::createFromSyncMethods(const std::vector<CallbackVoid>& methods)
{
    std::vector<Own<LoadingTask>> tasks;
    for (const auto& method : methods) tasks.push_back(LoadingTaskSimple::createSync(method));
    return createFromList(tasks);
}

CallbackPercents LoadingTaskList::createModifiedPercent(CallbackPercents percents, int minPercents, int maxPercents)
{
    // With a stretch from 20 to 60, a task's 50 becomes 20 + 40 * 50 / 100 = 40.
    return [percents = std::move(percents), minPercents, maxPercents](
               int p) { percents(minPercents + roundToInt((maxPercents - minPercents) * p / 100.0)); };
}

void LoadingTaskList::prepare()
{
    for (const auto& entry : _pending_tasks) entry.task->prepare();
}

Task<> LoadingTaskList::start(CallbackPercents newPercents)
{
    LoadingTimer::resetTime();
    int _finished_percents = 0;
    // The entries leave the member before the first one runs, so a second start() has nothing to
    // repeat. If a task throws, the remaining entries are dropped with the temporary vector.
    for (const auto& [task, percents] : std::exchange(_pending_tasks, {})) {
        const double multiplier = static_cast<float>(percents) / 100;
        if (task->isAsync())
            co_await task->start(
                [newPercents, _finished_percents, multiplier, last = std::optional<int>()](int p) mutable {
                    // Passes on changes only; last starts empty so that a first report of 0 counts
                    // as one. After 50 finished percents, a task with a share of 25 that reports
                    // 40 gives 50 + 10 = 60.
                    if (std::exchange(last, p) != p) newPercents(_finished_percents + roundToInt(multiplier * p));
                });
        else
            task->startSync();
        _finished_percents += percents;
        newPercents(_finished_percents);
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
        // createEmpty() relies on this check, as its task has no callback.
        if (task) task();
    }
    Task<> start(CallbackPercents) override
    {
        startSync();
        co_return;
    }
};

struct AsyncStep final : LoadingTask {
    LoadingTaskAsync::TaskPercents task;

    explicit AsyncStep(LoadingTaskAsync::TaskPercents task)
        : task(std::move(task))
    {
    }
    Task<> start(CallbackPercents newPercents) override { co_await task(std::move(newPercents)); }
};
}

LoadingTaskSimple::LoadingTaskSimple(TaskDelegate main_fn, CallbackVoid start_fn)
    : _main_fn(std::move(main_fn))
    , _start_fn(std::move(start_fn))
{
}

Own<LoadingTask> LoadingTaskSimple::create(TaskSimpleDelegate simple)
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
    if (_start_fn) _start_fn();
}

Task<> LoadingTaskSimple::start(CallbackPercents newPercents)
{
    // done may be called inside _main_fn or long after it has returned; the wait below ends either
    // way. A _main_fn that never calls it keeps the task open.
    const Completion<> ended;
    if (_main_fn)
        _main_fn(newPercents, [ended] { ended.set(); });
    else
        ended.set();
    co_await ended;
    newPercents(100);
}

Own<LoadingTask> LoadingTaskAsync::create(std::function<Task<>()> fn)
{
    return create([fn = std::move(fn)](const CallbackPercents&) { return fn(); });
}

Own<LoadingTask> LoadingTaskAsync::create(TaskPercents fn)
{
    return make<AsyncStep>(std::move(fn));
}

Task<> LoadingTaskDelayed::start(CallbackPercents newPercents)
{
    // The real task doesn't exist before this point, so execute() has to prepare it as well as
    // start it.
    co_await LoadingTaskExecutor::execute(creator(), std::move(newPercents));
}

}
