#pragma once

#include "catalogue/tasks/i_chain_task_info.h"
#include "engine/core/task.h"
#include "runtime/subjects/behavior_subject.h"

namespace quarrytide {

class TaskIcon;
class WorldIconStorage;

// A task that the player is working on. Its provider makes it from a definition and keeps its progress.
class ITask : public virtual Object {
public:
    const Own<IChainTaskInfo> taskInfo;
    BehaviorSubject<int> taskPriority; // The HUD shows higher ones first.
    BehaviorSubject<int> progress{0}; // It may pass maxProgress().
    bool canFinish = false;

    std::string taskId() const { return taskInfo->taskId(); }
    int maxProgress() const { return taskInfo->maxProgress(); }

    void renderIcon(TaskIcon& taskIcon, const WorldIconStorage& worldIconStorage) const;
    virtual ItemRef iconItem() const = 0; // What stands for a task without an icon of its own. It may be none.
    virtual std::vector<const MergeItem*> getHintItems() const = 0; // What the search points at, the best first.
    Task<> displayTaskInfo() const { return finishedTask(); } // No kind of task has more to tell than its pop-up.

protected:
    explicit ITask(Own<IChainTaskInfo> definition)
        : taskInfo(std::move(definition))
        , taskPriority(taskInfo->taskPriority)
    {
    }
};

struct ITaskExtensions {
    // As many tasks, and each id of the second list is in the first.
    static bool isSame(const std::vector<Own<ITask>>& a, const std::vector<Own<ITask>>& b)
    {
        return a.size() == b.size() && std::ranges::all_of(b, [&a](const Own<ITask>& wanted) {
            return std::ranges::any_of(a, [&](const Own<ITask>& task) { return task->taskId() == wanted->taskId(); });
        });
    }
};

}
