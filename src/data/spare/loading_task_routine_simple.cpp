/*
 * Adapts plain functions to the routine task. Both factories pass an empty host, so the base class
 * falls back to the ticker, and neither of their routines reports progress: it goes to 100 when
 * the base class sees the routine end.
 */
#include "data/spare/loading_task_routine_simple.h"

#include "engine/scene/scene_object.h"

#include <utility>

namespace quarrytide {

LoadingTaskRoutineSimple::LoadingTaskRoutineSimple(PercentsRoutine routine, Ref<SceneObject> executeAt)
    : LoadingTaskRoutine(executeAt)
    , routine(std::move(routine))
{
}

Own<LoadingTask> LoadingTaskRoutineSimple::create(SimpleRoutine routine)
{
    // Wraps the function in one that accepts the callback and drops it, to fit the type of the
    // stored field.
    return make<LoadingTaskRoutineSimple>(
        [routine = std::move(routine)](const CallbackPercents&) { return routine(); }, Ref<SceneObject>());
}

Own<LoadingTask> LoadingTaskRoutineSimple::createSkipFrame()
{
    return make<LoadingTaskRoutineSimple>(&asyncSkipFrame, Ref<SceneObject>());
}

Routine LoadingTaskRoutineSimple::asyncSkipFrame(CallbackPercents)
{
    // Yields once and ends, so the routine is over when it is resumed for the first time.
    co_yield nextStep;
}

Routine LoadingTaskRoutineSimple::taskRoutine(CallbackPercents percents)
{
    return routine(std::move(percents));
}

}
