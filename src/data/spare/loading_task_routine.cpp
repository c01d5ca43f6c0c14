/*
 * Runs the routine that a derived class supplies and turns its end into the end of the task.
 */
#include "data/spare/loading_task_routine.h"

#include "engine/scene/scene_object.h"
#include "runtime/app/each_second.h"

namespace quarrytide {

LoadingTaskRoutine::LoadingTaskRoutine(Ref<SceneObject> executeAt)
    : executeAt(executeAt)
{
}

Task<> LoadingTaskRoutine::start(CallbackPercents newPercents)
{
    // The host is chosen at the start, not when the task is made.
    const Ref<SceneObject> host = executeAt ? executeAt : EachSecond::Instance().object();
    // The routine gets a copy of the callback, which leaves this one usable for the final 100. A
    // failure throws here and skips that report.
    co_await LoadingTaskV2::runRoutine(taskRoutine(newPercents), host);
    newPercents(100);
}

}
