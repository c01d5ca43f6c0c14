#pragma once

#include "engine/core/object.h"

namespace quarrytide {

enum class PendingActionMode;
struct IChainTaskInfo;
struct ITaskPackage;
struct PlayerChainTasks;

// The rules of a package's stored progress.
struct ChainTasksUtilities {
    static bool isTaskDone(PlayerChainTasks& tasks, const IChainTaskInfo& taskInfo);
    static int getTaskProgress(PlayerChainTasks& tasks, const IChainTaskInfo& taskInfo);
    static void updateTaskProgress(PlayerChainTasks& tasks, const IChainTaskInfo& taskInfo, int updateBy); // No save.
    // Moves chains whose tasks are all done to the completed ones, and drops those that the package doesn't know.
    static void normalizeTasks(PlayerChainTasks& boardTasks, const ITaskPackage& tasksPackage);
    static void saveOnBackend(const Own<PlayerChainTasks>& tasks, bool overrideCompletedTasks, PendingActionMode mode);
};

}
