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
    void addTask(Own<LoadingTask> task, int taskPercents) { pendingTasks.push_back({std::move(task), taskPercents}); }

    void prepare() override;
    Task<> start(CallbackPercents newPercents) override;
    void startSync() override { throw std::logic_error("Can't start async task"); }

private:
    struct Holder {
        Own<LoadingTask> task;
        int percents;
    };
    std::vector<Holder> pendingTasks;
};

class LoadingTaskSimple final : public LoadingTask {
public:
    // Calls the second callback to end the task.
    using TaskDelegate = std::function<void(CallbackPercents, CallbackVoid)>;
    explicit LoadingTaskSimple(TaskDelegate mainFn, CallbackVoid startFn = {});

    static Own<LoadingTask> create(std::function<void(CallbackVoid)> simple);
    static Own<LoadingTask> createSync(CallbackVoid task);
    static Own<LoadingTask> createEmpty() { return createSync({}); }

    void prepare() override;
    Task<> start(CallbackPercents newPercents) override;

private:
    TaskDelegate mainFn;
    CallbackVoid startFn;
};

struct LoadingTaskAsync {
    static Own<LoadingTask> create(std::function<Task<>()> fn);
    static Own<LoadingTask> create(std::function<Task<>(CallbackPercents)> fn);
};

// Builds the real task when it is started.
class LoadingTaskDelayed final : public LoadingTask {
public:
    explicit LoadingTaskDelayed(std::function<Own<LoadingTask>()> creator)
        : creator(std::move(creator))
    {
    }
    Task<> start(CallbackPercents newPercents) override;

private:
    std::function<Own<LoadingTask>()> creator;
};

}
