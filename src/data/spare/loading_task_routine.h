#pragma once

#include "data/loading/loading_task.h"

namespace quarrytide {

class SceneObject;

// Runs a routine on a scene object, or on the ticker when there is none. The task fails when the routine does, or when
// its object goes before the end.
class LoadingTaskRoutine : public LoadingTask {
public:
    explicit LoadingTaskRoutine(Ref<SceneObject> executeAt);

    Task<> start(CallbackPercents newPercents) override;

protected:
    virtual Routine taskRoutine(CallbackPercents percents) = 0;

private:
    Ref<SceneObject> executeAt;
};

}
