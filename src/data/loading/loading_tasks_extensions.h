#pragma once

#include "data/loading/loading_task.h"

namespace quarrytide {

struct LoadingTasksExtensions {
    // For a task's own work: asks at once and then each frame, without a limit.
    static Task<> waitFor(Own<ILoadingTaskContext> context, LoadingRequirement requirement);
    static CallbackPercents getPercentsCallback(Own<ILoadingTaskContext> context);

    // A step of a tree that runs an older task. Only what that task reports fills its share of the progress.
    static Own<ILoadingTaskV2> toV2(Own<LoadingTask> oldTask, std::string taskId);

    // Runs the tree in a run of its own: requirements that are finished outside don't count inside, nor the reverse.
    static Own<LoadingTask> toV1(Own<ILoadingTaskV2> task);
    static Task<> executeTask(Own<ILoadingTaskV2> task);
};

}
