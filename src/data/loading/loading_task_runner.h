#pragma once

#include "data/loading/loading_task_v2.h"
#include "runtime/subjects/behavior_subject.h"

#include <set>

namespace quarrytide {

// When a loading task ran, how long, and what ran below it.
struct LoadingTaskTrace {
    LoadingTaskTrace(std::string taskId, int percentsStart, int64_t started);
    Own<LoadingTaskTrace> Append(Own<LoadingTaskTrace> trace);
    void finish(int64_t finishTime, int percents);
    std::string toStringTrace(const std::string& indent = "") const;

    std::string taskId;
    int frameStart, frameEnd = 0;
    int percentsStart, percentsEnd = 0;
    int64_t started, finished = 0; // in milliseconds since the run began
    std::vector<Own<LoadingTaskTrace>> childTasks;
};

// Runs a loading tree once and adds its tasks' progress up. A task that fails is logged, and the run goes on.
class LoadingTaskRunner final : public Object {
public:
    LoadingTaskRunner(const std::string& loadingName, Own<ILoadingTaskV2> mainTask);

    BehaviorSubject<float> onProgress{0}; // from 0 to 1
    BehaviorSubject<int> onProgressPercents{0};
    const Own<LoadingTaskTrace> mainTrace;

    Task<> execute(); // ends when the tree and all that it has forked have ended
    void cancel() { canceled = true; } // skips what hasn't started yet

private:
    static constexpr int64_t REPORT_PAUSE = 100; // milliseconds; a longer wait for a frame stands in the trace
    class LoadingTaskContext;

    Task<> executeTask(float percentsFraction, Own<LoadingTaskTrace> trace, Own<ILoadingTaskV2> task);
    Task<> waitForBudget(Own<LoadingTaskTrace> trace);
    Task<> runForkedTask(Task<> task);
    void reportPercents(float oldValue, float newValue);
    int64_t elapsed() const;

    Own<ILoadingTaskV2> mainTask;
    bool isExecuted = false;
    bool canceled = false;
    int64_t startedAt = 0;
    std::set<Guid> completedRequirements{LoadingTaskV2::forkedTasksFinished.id};
    std::vector<Task<>> forkedTasks;
    int forkedTasksRunning = 0;
};

}
