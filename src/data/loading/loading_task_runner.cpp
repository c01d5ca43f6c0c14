/*
 * Walks a loading tree from the top: a task executes first, and only then is it asked for its
 * children. Each level multiplies its fraction into those below, and a task's context turns its
 * own progress into a part of the whole. Sequential children are awaited one by one, parallel ones
 * together at the end of their parent, while forked ones don't hold their parent up. Traces are
 * built along the way, and the requirements that tasks mark as done are shared by the whole run.
 */
#include "data/loading/loading_task_runner.h"

#include "data/loading/loading_timer.h"
#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/core/waits.h"

#include <fmt/format.h>

namespace quarrytide {

// ---- Trace --------------------------------------------------------------------------------------------------------

LoadingTaskTrace::LoadingTaskTrace(std::string taskId, int percentsStart, int64_t started)
    : taskId(std::move(taskId))
    , frameStart(Clock::frame())
    , percentsStart(percentsStart)
    , started(started)
{
}

Own<LoadingTaskTrace> LoadingTaskTrace::Append(Own<LoadingTaskTrace> trace)
{
    // Returns the child, so that a caller can create, attach and keep it in one expression.
    childTasks.push_back(trace);
    return trace;
}

void LoadingTaskTrace::finish(int64_t finishTime, int percents)
{
    finished = finishTime;
    frameEnd = Clock::frame();
    percentsEnd = percents;
}

std::string LoadingTaskTrace::toStringTrace(const std::string& indent) const
{
    std::string text = fmt::format("{} ({}ms-{}ms/F{}-F{}) {} [F{}/{}ms/{}%-{}%]\n", indent, started, finished,
        frameStart, frameEnd, taskId, frameEnd - frameStart, finished - started, percentsStart, percentsEnd);
    for (const auto& child : childTasks) text += child->toStringTrace(indent + "  |-");
    return text;
}

// ---- Runner -------------------------------------------------------------------------------------------------------

class LoadingTaskRunner::LoadingTaskContext final : public ILoadingTaskContext {
public:
    LoadingTaskContext(Own<LoadingTaskRunner> run, float multiplier)
        : run(std::move(run))
        , multiplier(multiplier)
    {
    }
    void setProgress(float percents) override
    {
        const float contribution = std::clamp(percents, 0.0F, 1.0F) * multiplier;
        // Only the difference from the last report counts, so a task may report as often as it
        // likes. With a multiplier of 0.25, a report of 0.4 gives 0.1, and a later 1 adds just
        // 0.15.
        run->reportPercents(std::exchange(previousValue, contribution), contribution);
    }
    void markAsDone(const LoadingRequirement& requirement) override
    {
        run->completedRequirements.insert(requirement.id);
    }
    bool isDone(const LoadingRequirement& requirement) const override
    {
        return run->completedRequirements.contains(requirement.id);
    }

private:
    Own<LoadingTaskRunner> run;
    float multiplier; // the task's share of the whole
    float previousValue = 0; // what it has given to the progress so far
};

namespace {
std::string dateOfRun()
{
    const LocalTime now = Clock::toLocal(Clock::utcMilliseconds());
    return fmt::format(
        "{:02}/{:02}/{:04} {:02}:{:02}:{:02}", now.month, now.day, now.year, now.hour, now.minute, now.second);
}
}

LoadingTaskRunner::LoadingTaskRunner(const std::string& loadingName, Own<ILoadingTaskV2> mainTask)
    : mainTrace(make<LoadingTaskTrace>(loadingName + "-" + dateOfRun(), 0, 0))
    , mainTask(std::move(mainTask))
{
}

int64_t LoadingTaskRunner::elapsed() const
{
    return (Clock::monotonicNanoseconds() - startedAt) / 1'000'000;
}

Task<> LoadingTaskRunner::execute()
{
    // Progress, trace and requirements belong to a single run; a second one would add to what the
    // first has left.
    if (std::exchange(isExecuted, true)) throw std::logic_error("The task was already executed");
    startedAt = Clock::monotonicNanoseconds();
    co_await executeTask(1, mainTrace, mainTask);
    co_await whenAll(forkedTasks);
    mainTrace->finish(elapsed(), onProgressPercents.value());
}

Task<> LoadingTaskRunner::executeTask(float percentsFraction, Own<LoadingTaskTrace> trace, Own<ILoadingTaskV2> task)
{
    // Children pass through here too: after cancel() a running execute() still finishes, but the
    // children that follow it are skipped.
    if (canceled) co_return;
    co_await waitForBudget(trace);
    const auto taskTrace = trace->Append(make<LoadingTaskTrace>(task->taskId(), onProgressPercents.value(), elapsed()));
    try {
        co_await task->execute(make<LoadingTaskContext>(ownOf(*this), percentsFraction));
    } catch (...) {
        // The failure stops here, and the children are still asked for and run. Progress that the
        // task hasn't reported stays missing from the sum.
        logException(std::current_exception());
    }
    // A delayed task takes the name of the task it has built only during execute().
    taskTrace->taskId = task->taskId();

    std::vector<Task<>> parallel;
    // This must follow execute(): there a list turns its weights into fractions, and a delayed
    // task gets its children.
    for (const auto& entry : task->getChildTasks()) {
        const auto mode = entry.childTask->mode();
        const bool forked = mode == LoadingTaskExecutionMode::Fork;
        // A child with 0.25 of a task that has 0.5 of the whole gets 0.125. A forked one can
        // outlast its parent, so its trace hangs on the main one.
        const auto started =
            executeTask(percentsFraction * entry.taskPercents, forked ? mainTrace : taskTrace, entry.childTask);
        if (forked)
            forkedTasks.push_back(runForkedTask(started));
        else if (mode == LoadingTaskExecutionMode::Parallel)
            parallel.push_back(started);
        else
            co_await started;
    }
    // Sequential children haven't waited for their parallel siblings; only the end of the parent
    // does.
    co_await whenAll(parallel);
    taskTrace->finish(elapsed(), onProgressPercents.value());
}

Task<> LoadingTaskRunner::waitForBudget(Own<LoadingTaskTrace> trace)
{
    const auto pause = make<LoadingTaskTrace>("LoadingTimer.makeAPause", onProgressPercents.value(), elapsed());
    co_await LoadingTimer::makeAPause();
    if (elapsed() - pause->started <= REPORT_PAUSE) co_return;
    // Other tasks may have moved the progress during the wait, so the entry shows the value after
    // it at both ends.
    pause->percentsStart = onProgressPercents.value();
    pause->finish(elapsed(), onProgressPercents.value());
    trace->Append(pause);
}

Task<> LoadingTaskRunner::runForkedTask(Task<> task)
{
    const Guid allFinished = LoadingTaskV2::forkedTasksFinished.id;
    // The requirement is met while no fork is running, which is also its state at the start of a
    // run. With two forks the counter goes to 2, and only the one that brings it back to 0 marks
    // the requirement as done again.
    completedRequirements.erase(allFinished);
    ++forkedTasksRunning;
    std::exception_ptr failure;
    try {
        co_await task;
    } catch (...) {
        // Kept until the counter is lowered. Otherwise a failed fork would leave the requirement
        // open, and tasks waiting for it would never go on.
        failure = std::current_exception();
    }
    if (--forkedTasksRunning == 0) completedRequirements.insert(allFinished);
    if (failure) std::rethrow_exception(failure);
}

void LoadingTaskRunner::reportPercents(float oldValue, float newValue)
{
    const float value = onProgress.value() - oldValue + newValue;
    // Set before the percents, so whoever listens to those already finds the matching fraction
    // here.
    onProgress.setValue(value);
    onProgressPercents.setValue(roundToInt(value * 100));
}

}
