#pragma once

#include "runtime/subjects/behavior_subject.h"

namespace quarrytide {

class IMergeWorldController;
class ITask;
class ITasksProvider;

// The chain tasks of one world.
class ITaskController : public virtual Object {
public:
    using TaskList = std::vector<Own<ITask>>;

    virtual Ref<IMergeWorldController> worldController() const = 0;
    virtual const std::string& controllerId() const = 0; // The id of the world's table.
    virtual IBehaviorSubjectReadonly<TaskList> activeTasks() const = 0; // The tasks of all providers, joined.
    virtual IBehaviorSubjectReadonly<TaskList> unlockedTasks() const = 0;
    virtual const std::vector<Own<ITasksProvider>>& tasksProviders() const = 0;

    // Starts the providers. Their subscriptions last as long as the context.
    virtual void init(Ref<ISubjectContext> context) = 0;
};

}
