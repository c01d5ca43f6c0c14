/*
 * Provides the nodes of a loading tree and the functions that build them. Leaves work in
 * execute(), whereas lists use it only to turn their weights into fractions. Wrappers pass calls
 * on to the task they hold and change its mode, its place in the trace or the moment it is built.
 * Lists and delayed tasks need execute() to be called before getChildTasks(). Routines of a scene
 * object can be awaited as tasks too, and one that is cut short counts as a failure.
 */
#include "data/loading/loading_task_v2.h"

#include "data/loading/loading_tasks_extensions.h"
#include "engine/core/enum_name.h"
#include "engine/core/waits.h"
#include "runtime/app/each_second.h"

namespace quarrytide {

namespace {
using TaskPointer = Own<ILoadingTaskV2>;
using ContextPointer = Own<ILoadingTaskContext>;
using Children = std::vector<ChildLoadingTaskV2>;

struct LeafTask final : ILoadingTaskV2 {
    std::string id;
    LoadingTaskV2::Action action;

    LeafTask(std::string id, LoadingTaskV2::Action action)
        : id(std::move(id))
        , action(std::move(action))
    {
    }
    std::string taskId() const override { return id; }
    Children getChildTasks() override { return {}; }
    Task<> execute(ContextPointer context) override
    {
        co_await action(context);
        // Gives the leaf's full share even if the action has reported little or nothing. An action
        // that throws doesn't get here.
        context->setProgress(1);
    }
};

// Takes the place of the task that it builds: it executes that task itself and hands out its
// children as its own. The built task is therefore no extra level in the trace, and its mode isn't
// looked at.
struct DelayedLoadingTaskV2 final : ILoadingTaskV2 {
    LoadingTaskV2::Builder builder;
    TaskPointer childTask;
    std::string id = "[DelayedTask]";

    explicit DelayedLoadingTaskV2(LoadingTaskV2::Builder builder)
        : builder(std::move(builder))
    {
    }
    std::string taskId() const override { return id; }
    Children getChildTasks() override { return childTask ? childTask->getChildTasks() : Children(); }
    Task<> execute(ContextPointer context) override
    {
        childTask = builder(context);
        // Thrown before anything else has run; getChildTasks() then returns an empty list.
        if (!childTask) throw std::logic_error("childTask is null: " + id);
        co_await childTask->execute(context);
        // Read after the execution, because the built task may itself be a delayed one that has
        // only now got its name. After a failure the placeholder stays.
        id = childTask->taskId();
    }
};

// Stands for another task and runs it in another mode.
struct Switcher final : ILoadingTaskV2 {
    // Only the mode differs. Name, children and work are those of the held task, and the children
    // keep their own modes.
    TaskPointer mainTask;
    LoadingTaskExecutionMode newMode;

    Switcher(TaskPointer mainTask, LoadingTaskExecutionMode newMode)
        : mainTask(std::move(mainTask))
        , newMode(newMode)
    {
    }
    std::string taskId() const override { return mainTask->taskId(); }
    LoadingTaskExecutionMode mode() const override { return newMode; }
    Children getChildTasks() override { return mainTask->getChildTasks(); }
    Task<> execute(ContextPointer context) override { return mainTask->execute(std::move(context)); }
};

// Holds a forked task, so that the trace shows where it left.
struct ChangeLoadingTaskMode final : ILoadingTaskV2 {
    TaskPointer mainTask;

    explicit ChangeLoadingTaskMode(TaskPointer switcher)
        : mainTask(std::move(switcher))
    {
    }
    std::string taskId() const override { return "*** " + enumName(mainTask->mode()) + "/" + mainTask->taskId(); }
    // The weight of 1 passes the holder's whole share on to the forked task, as the holder reports
    // no progress of its own.
    Children getChildTasks() override { return {{mainTask, 1}}; }
    Task<> execute(ContextPointer) override { return finishedTask(); }
};

struct LoadingTaskRequirementTask final : ILoadingTaskV2 {
    LoadingRequirement requirement;

    explicit LoadingTaskRequirementTask(LoadingRequirement requirement)
        : requirement(std::move(requirement))
    {
    }
    std::string taskId() const override { return "+++ [WaitFor." + requirement.name + "]"; }
    Children getChildTasks() override { return {}; }
    Task<> execute(ContextPointer context) override { return LoadingTasksExtensions::waitFor(context, requirement); }
};

// Makes a task of each source and marks it as parallel. For sources that are tasks already,
// std::identity serves as makeTask.
template <class Source, class Make>
std::vector<TaskPointer> parallel(const std::vector<Source>& sources, const Make& makeTask)
{
    std::vector<TaskPointer> tasks;
    for (const auto& source : sources) tasks.push_back(LoadingTaskV2::makeParallel(makeTask(source)));
    return tasks;
}

Routine toItsEnd(Routine routine, std::shared_ptr<bool> finished)
{
    // Control returns here only when the inner routine has run to its end. If it is stopped
    // before, the flag stays false, which is how runRoutine() tells the two apart.
    co_yield std::move(routine);
    *finished = true;
}
}

// ---- Lists --------------------------------------------------------------------------------------------------------

void LoadingTaskListV2::addTask(Own<ILoadingTaskV2> task, int time)
{
    // The time is a weight relative to the other entries, not a percentage; the sum is needed to
    // divide by later.
    totalPercents += static_cast<float>(time);
    tasks.push_back({std::move(task), static_cast<float>(time)});
}

void LoadingTaskListV2::addTasks(const std::vector<Own<ILoadingTaskV2>>& list)
{
    for (const auto& task : list) addTask(task, 1);
}

Task<> LoadingTaskListV2::execute(Own<ILoadingTaskContext>)
{
    // Weights of 1 and 3 become 0.25 and 0.75. If all are 0 they stay so, without a division by
    // zero. The entries are changed in place, so a list must be executed just once.
    if (totalPercents > 0)
        for (auto& entry : tasks) entry.taskPercents /= totalPercents;
    return finishedTask();
}

// ---- Builders -----------------------------------------------------------------------------------------------------

TaskPointer LoadingTaskV2::create(std::string taskId, const std::vector<TaskPointer>& tasks)
{
    const auto list = make<LoadingTaskListV2>(std::move(taskId));
    list->addTasks(tasks);
    return list;
}

TaskPointer LoadingTaskV2::createLeaf(std::string taskId, Action action)
{
    return make<LeafTask>(std::move(taskId), std::move(action));
}

TaskPointer LoadingTaskV2::createDelayedTask(Builder builder)
{
    return make<DelayedLoadingTaskV2>(std::move(builder));
}

TaskPointer LoadingTaskV2::empty()
{
    return create("empty", [] { });
}

TaskPointer LoadingTaskV2::createSkipFrame()
{
    return create("SkipFrame", []() -> Task<> { co_await nextFrame(); });
}

TaskPointer LoadingTaskV2::makeParallel(TaskPointer task)
{
    return make<Switcher>(std::move(task), LoadingTaskExecutionMode::Parallel);
}

TaskPointer LoadingTaskV2::makeParallel(const std::vector<TaskPointer>& tasks)
{
    // The list itself ends when the slowest of its tasks has ended, and each task has an equal
    // share of the progress.
    return create("[InParallel]", parallel(tasks, std::identity()));
}

TaskPointer LoadingTaskV2::forkTask(TaskPointer task)
{
    // Two layers are needed: the runner reads Fork from the inner one and detaches it, while the
    // outer one stays in the parent's order and ends at once.
    return make<ChangeLoadingTaskMode>(make<Switcher>(std::move(task), LoadingTaskExecutionMode::Fork));
}

TaskPointer LoadingTaskV2::waitFor(const LoadingRequirement& requirement)
{
    return make<LoadingTaskRequirementTask>(requirement);
}

TaskPointer LoadingTaskV2::waitFor(const std::vector<LoadingRequirement>& requirements)
{
    // The waits run side by side, so the requirements may be met in any order.
    return create("[WaitForAll]", parallel(requirements, [](const auto& each) { return waitFor(each); }));
}

TaskPointer LoadingTaskV2::finish(const LoadingRequirement& requirement)
{
    return create("[Finish." + requirement.name + "]",
        [requirement](const ContextPointer& context) { context->markAsDone(requirement); });
}

TaskPointer LoadingTaskV2::finish(const std::vector<LoadingRequirement>& requirements)
{
    return create("[FinisAll]", parallel(requirements, [](const auto& each) { return finish(each); }));
}

Task<> LoadingTaskV2::runRoutine(Routine routine)
{
    // A routine without a host of its own runs on the object of EachSecond.
    return runRoutine(std::move(routine), EachSecond::Instance().object());
}

Task<> LoadingTaskV2::runRoutine(Routine routine, Ref<SceneObject> host)
{
    // Shared with the wrapper routine, since either side may be gone before the other.
    const auto finished = std::make_shared<bool>(false);
    co_await host->startRoutine(toItsEnd(std::move(routine), finished)).ended();
    // ended() alone doesn't tell whether the routine was stopped, and a step cut short would pass
    // for a finished one.
    if (!*finished) throw std::runtime_error("The routine stopped before its end");
}

}
