#pragma once

#include "catalogue/task_lists/tasks_builder.h"
#include "catalogue/tasks/merge_move_task_info.h"

namespace quarrytide {

// The base of the lists whose tasks ask for moves, with the tasks that both islands have.
class MergeMoveTasksBuilder : public TasksBuilder {
protected:
    using TasksBuilder::TasksBuilder;
    using Groups = std::vector<std::string>;

    SingleTaskBuilder task(int count, std::vector<MoveType> moveTypes, ItemRef onItem = {}) const;
    SingleTaskBuilder task(int count, MoveType moveType, std::optional<Groups> onGroups = {}) const;

    SingleTaskBuilder fogTask(int zones, Items hints) const;
    SingleTaskBuilder sourceTask(const std::string& group) const;
    SingleTaskBuilder mergeFiveTask() const;
    SingleTaskBuilder mineTask(const std::string& group) const;
    // Make levels 1 to 5 of the things that bring inhabitants. The heroes pay with them.
    std::vector<SingleTaskBuilder> populationTasks(const std::string& group, const Items& heroes) const;

    void sourceChain(int chainId, const std::string& resource, int priority);
    void mineChain(int chainId, const std::string& resource, int priority);
};

}
