#pragma once

#include "data/loading/loading_task_v2.h"

namespace quarrytide {

// The first generation of loading steps, which report whole percents. Some services still offer theirs this way;
// LoadingTasksExtensions joins them with the trees of the second.
class LoadingTask : public virtual Object {
public:
    virtual void prepare() { } // whoever starts the task calls it first
    virtual bool isAsync() const { return true; } // false: startSync() is enough
    virtual Task<> start(CallbackPercents newPercents) = 0; // ends with the work, or with its failure
    virtual void startSync() { throw std::logic_error("You can't start async task in sync mode"); }
};

// Runs its entries one after another. Their percents are reported as they add up, and the end as 100.
class LoadingTaskList final : public LoadingTask {
public:
    // Each task gets an equal share of the progress.
    static Own<LoadingTask> createFromList(const std::vector<Own<LoadingTask>>& tasks);
    static Own<LoadingTask> createFromSyncMethods(const std::vector<CallbackVoid>& methods);
    // Turns a task's 0 to 100 into a stretch of its caller's progress.
    static CallbackPercents createModifiedPercent(CallbackPercents percents, int minPercents, int maxPercents);
    void addTask(Own<LoadingTask> task, int taskPercents) { _pending_tasks.push_back({std::move(task), taskPercents}); }

    void prepare() override;
    Task<> start(CallbackPercents newPercents) override;
    void startSync() override { throw std::logic_error("Can't start async task"); }

private:
    struct Holder {
        Own<LoadingTask> task;
        int percents;
    };
    std::vector<Holder> _pending_tasks;
};

class LoadingTaskSimple final : public LoadingTask {
public:
    // Calls the second callback to end the task.
    using TaskDelegate = std::function<void(CallbackPercents, CallbackVoid)>;
    using TaskSimpleDelegate = std::function<void(CallbackVoid)>;

    explicit LoadingTaskSimple(TaskDelegate main_fn, CallbackVoid start_fn = {});

    static Own<LoadingTask> create(TaskSimpleDelegate simple);
    static Own<LoadingTask> createSync(CallbackVoid task);
    static Own<LoadingTask> createEmpty() { return createSync({}); }

    void prepare() override;
    Task<> start(CallbackPercents newPercents) override;

private:
    TaskDelegate _main_fn;
    CallbackVoid _start_fn;
};

struct LoadingTaskAsync {
    using TaskPercents = std::function<Task<>(CallbackPercents)>;

    static Own<LoadingTask> create(std::function<Task<>()> fn);
    static Own<LoadingTask> create(TaskPercents fn);
};

// Builds the real task when it is started.
class LoadingTaskDelayed final : public LoadingTask {
public:
    using LoadingTaskCreator = std::function<Own<LoadingTask>()>;

    explicit LoadingTaskDelayed(LoadingTaskCreator creator)
        : creator(std::move(creator))
    {
    }
    Task<> start(CallbackPercents newPercents) override;

private:
    LoadingTaskCreator creator;
};

}
