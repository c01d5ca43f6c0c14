/*
 * Owns the providers of one world and hands out their joined tasks as a read-only subject, so that
 * changes go through rebuildActiveTasks alone.
 */
#pragma once

#include "catalogue/tasks/i_task_controller.h"

namespace quarrytide {

// Starts a world's providers and joins their tasks into the one list that the HUD shows.
class TaskController final : public ITaskController {
public:
    TaskController(std::string controllerId, std::vector<Own<ITasksProvider>> taskProviders,
        Ref<IMergeWorldController> worldController);

    Ref<IMergeWorldController> worldController() const override { return world; }
    const std::string& controllerId() const override { return id; }
    IBehaviorSubjectReadonly<TaskList> activeTasks() const override { return active; }
    IBehaviorSubjectReadonly<TaskList> unlockedTasks() const override { return unlocked; }
    const std::vector<Own<ITasksProvider>>& tasksProviders() const override { return providers; }
    void init(Ref<ISubjectContext> context) override;

private:
    // Runs on a change in one provider, but collects from all of them.
    void rebuildActiveTasks();

    std::string id;
    // Their order here is the order of their tasks in the joined list.
    std::vector<Own<ITasksProvider>> providers;
    Ref<IMergeWorldController> world;
    BehaviorSubjectRepeat<TaskList> active, unlocked;
};

}
