/*
 * Joins the active tasks of several providers into one list, which is rebuilt in full, in provider
 * order, when one of them reports a change.
 */
#include "catalogue/tasks/task_controller.h"

#include "catalogue/tasks/i_task.h"
#include "catalogue/tasks/i_tasks_provider.h"

namespace quarrytide {

TaskController::TaskController(std::string controllerId, std::vector<Own<ITasksProvider>> taskProviders,
    Ref<IMergeWorldController> worldController)
    : id(std::move(controllerId))
    , providers(std::move(taskProviders))
    , world(worldController)
{
}

void TaskController::init(Ref<ISubjectContext> context)
{
    // Finish this loop before subscribing: a rebuild reads the lists of all providers, also of
    // those further down.
    for (const auto& provider : providers) provider->init(context, this);
    for (const auto& provider : providers)
        provider->activeTasks().subscribe(context, [this](const TaskList&) { rebuildActiveTasks(); });
}

void TaskController::rebuildActiveTasks()
{
    TaskList all;
    for (const auto& provider : providers)
        for (const auto& task : provider->activeTasks().value()) all.push_back(task);
    // A list that isSame finds equal isn't set again.
    if (!ITaskExtensions::isSame(all, active.value())) active.setValue(all);
}

}
