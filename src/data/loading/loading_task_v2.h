#pragma once

#include "engine/core/random.h"
#include "engine/core/task.h"
#include "engine/scene/routine.h"

#include <string>

namespace quarrytide {

// Something that one branch of a loading tree finishes and others wait for. It is finished per run, never for good.
// Owners keep it in a static constant; two with the same name are still two.
struct LoadingRequirement {
    explicit LoadingRequirement(std::string name)
        : name(std::move(name))
    {
    }
    std::string name;
    Guid id = newGuid();
};

// What a running task may tell and ask.
class ILoadingTaskContext : public virtual Object {
public:
    virtual void setProgress(float percents) = 0; // Reports how much of this task is done, from 0 to 1.
    virtual void markAsDone(const LoadingRequirement& requirement) = 0;
    virtual bool isDone(const LoadingRequirement& requirement) const = 0;
};

// How a parent runs a child: waits for it before the next one starts, waits for it at its own end, or never waits.
enum class LoadingTaskExecutionMode { Sequential = 0, Parallel = 1, Fork = 2 };

struct ChildLoadingTaskV2;

// A step of loading: its own work first, then its children. Built for one run; LoadingTaskV2 makes them all.
class ILoadingTaskV2 : public virtual Object {
public:
    virtual std::string taskId() const = 0; // The task's name in the loading trace. It may change while the task runs.
    virtual Task<> execute(Own<ILoadingTaskContext> context) = 0;
    virtual LoadingTaskExecutionMode mode() const { return LoadingTaskExecutionMode::Sequential; }
    virtual std::vector<ChildLoadingTaskV2> getChildTasks() = 0; // The runner calls it after execute() has ended.
};

struct ChildLoadingTaskV2 {
    Own<ILoadingTaskV2> childTask;
    float taskPercents; // The child's share of its parent's progress.
};

// Runs its entries by their modes, in the order of adding; their weights divide its share of the progress.
class LoadingTaskListV2 final : public ILoadingTaskV2 {
public:
    explicit LoadingTaskListV2(std::string taskId)
        : id(std::move(taskId))
    {
    }
    void addTask(Own<ILoadingTaskV2> task, int time);
    void addTasks(const std::vector<Own<ILoadingTaskV2>>& list); // Adds each task with a weight of 1.

    std::string taskId() const override { return id; }
    Task<> execute(Own<ILoadingTaskContext> context) override;
    std::vector<ChildLoadingTaskV2> getChildTasks() override { return tasks; }

private:
    std::string id;
    float totalPercents = 0;
    std::vector<ChildLoadingTaskV2> tasks;
};

using CallbackVoid = std::function<void()>;
using CallbackPercents = std::function<void(int)>; // whole percents, 0 to 100

template <class Step>
concept LoadingStep =
    std::invocable<Step&> || std::invocable<Step&, Own<ILoadingTaskContext>> || std::invocable<Step&, CallbackVoid>;

// Builds loading trees:
//
//     LoadingTaskV2::create("AnalyticsLoading", {
//         LoadingTaskV2::waitFor(maxConsent),
//         LoadingTaskV2::create("Statistics2.init", &Statistics2::init),
//         LoadingTaskV2::create("AnalyticsManager", [] { return AnalyticsManager::Instance().init(); }),
//         LoadingTaskV2::finish(analytics),
//     })
struct LoadingTaskV2 {
    using Action = std::function<Task<>(Own<ILoadingTaskContext>)>;
    using Builder = std::function<Own<ILoadingTaskV2>(Own<ILoadingTaskContext>)>;

    // Finished in every run while no forked task is running.
    static inline const LoadingRequirement forkedTasksFinished{"LoadingTasks.forkedTasks"};

    // The action returns nothing, a Task<> to wait for, or a Routine that the ticker runs to its end. It may take the
    // context of the task, or a CallbackVoid that ends the task. Its share of the progress is filled when it ends.
    template <LoadingStep Step>
    static Own<ILoadingTaskV2> create(std::string taskId, Step step)
    {
        return createLeaf(std::move(taskId), [step = std::move(step)](Own<ILoadingTaskContext> context) mutable {
            if constexpr (std::invocable<Step&, Own<ILoadingTaskContext>>)
                return perform(step, std::move(context));
            else if constexpr (std::invocable<Step&, CallbackVoid>)
                return performUntilCalledBack(step);
            else
                return perform(step);
        });
    }
    static Own<ILoadingTaskV2> create(std::string taskId, const std::vector<Own<ILoadingTaskV2>>& tasks);
    static Own<ILoadingTaskV2> empty();
    static Own<ILoadingTaskV2> createSkipFrame();

    // Builds the real task when its turn comes, from what earlier tasks have set up. The builder may take the context.
    template <class Step>
    static Own<ILoadingTaskV2> createDelayed(Step builder)
    {
        if constexpr (std::invocable<Step&, Own<ILoadingTaskContext>>)
            return createDelayedTask(std::move(builder));
        else
            return createDelayedTask(
                [builder = std::move(builder)](const Own<ILoadingTaskContext>&) { return builder(); });
    }

    static Own<ILoadingTaskV2> makeParallel(Own<ILoadingTaskV2> task);
    static Own<ILoadingTaskV2> makeParallel(const std::vector<Own<ILoadingTaskV2>>& tasks);
    static Own<ILoadingTaskV2> forkTask(Own<ILoadingTaskV2> task);

    static Own<ILoadingTaskV2> waitFor(const LoadingRequirement& requirement);
    static Own<ILoadingTaskV2> waitFor(const std::vector<LoadingRequirement>& requirements);
    static Own<ILoadingTaskV2> finish(const LoadingRequirement& requirement);
    static Own<ILoadingTaskV2> finish(const std::vector<LoadingRequirement>& requirements);

    // Ends with the routine, and fails when that fails or loses its host.
    static Task<> runRoutine(Routine routine, Ref<SceneObject> host);

private:
    static Own<ILoadingTaskV2> createLeaf(std::string taskId, Action action);
    static Own<ILoadingTaskV2> createDelayedTask(Builder builder);
    static Task<> runRoutine(Routine routine); // The ticker is the host.

    template <class Step, class... Context>
    static Task<> perform(Step& step, Context... context)
    {
        using Result = std::invoke_result_t<Step&, Context...>;
        if constexpr (std::same_as<Result, Routine>) {
            return runRoutine(step(std::move(context)...));
        } else if constexpr (std::same_as<Result, Task<>>) {
            return step(std::move(context)...);
        } else {
            step(std::move(context)...);
            return finishedTask();
        }
    }
    template <class Step>
    static Task<> performUntilCalledBack(Step& step)
    {
        const Completion<> done;
        step(CallbackVoid([done] { done.set(); }));
        return done.task();
    }
};

}
