#pragma once

#include "catalogue/tasks/i_task_controller.h"

namespace quarrytide {

// The live side of one package of tasks in one world.
class ITasksProvider : public virtual Object {
public:
    using TaskList = ITaskController::TaskList;

    virtual IBehaviorSubjectReadonly<TaskList> activeTasks() const = 0;
    virtual void init(Ref<ISubjectContext> context, Ref<ITaskController> taskController) = 0;
};

}
