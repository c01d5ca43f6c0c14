/*
 * Keeps a function that makes a routine and calls it when the inherited start() asks for one.
 */
#pragma once

#include "data/spare/loading_task_routine.h"

#include <functional>

namespace quarrytide {

// A routine task that is made from a function.
class LoadingTaskRoutineSimple final : public LoadingTaskRoutine {
public:
    using PercentsRoutine = std::function<Routine(CallbackPercents)>;
    using SimpleRoutine = std::function<Routine()>;

    LoadingTaskRoutineSimple(PercentsRoutine routine, Ref<SceneObject> executeAt);

    static Own<LoadingTask> create(SimpleRoutine routine);
    static Own<LoadingTask> createSkipFrame();

private:
    static Routine asyncSkipFrame(CallbackPercents percents);
    Routine taskRoutine(CallbackPercents percents) override;

    // Must outlive the routine it makes: if the function is a coroutine lambda, its captures live
    // in here and not in the routine's frame.
    PercentsRoutine routine;
};

}
