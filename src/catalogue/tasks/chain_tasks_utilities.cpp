/*
 * Reads and changes the stored progress, which has two parts: the ids of completed chains, and a
 * state with counts for chains still in work. A completed id outweighs a state wherever both are
 * checked. Changes stay in memory until saveOnBackend() hands over the record.
 */
#include "catalogue/tasks/chain_tasks_utilities.h"

#include "backend/player/api_pending_actions.h"
#include "catalogue/records/chain_tasks_actions.h"
#include "catalogue/tasks/i_task_package.h"
#include "engine/core/random.h"

namespace quarrytide {

namespace {
bool isChainCompleted(const PlayerChainTasks& tasks, int chainId)
{
    return std::ranges::count(tasks.completedChains, chainId) > 0;
}
}

// With 2 completed tasks, places 0 and 1 are done and place 2 is not. A chain without a state has
// nothing done, and asking doesn't create one.
bool ChainTasksUtilities::isTaskDone(PlayerChainTasks& tasks, const IChainTaskInfo& taskInfo)
{
    const auto state = tasks.getChainState(taskInfo.chainId, false);
    return isChainCompleted(tasks, taskInfo.chainId) || (state && taskInfo.chainSequenceId < state->completedTasks);
}

// The state holds one number for the chain's current task, so the answer is the same whichever
// task of an unfinished chain is asked about.
int ChainTasksUtilities::getTaskProgress(PlayerChainTasks& tasks, const IChainTaskInfo& taskInfo)
{
    if (isChainCompleted(tasks, taskInfo.chainId)) return taskInfo.maxProgress();
    const auto state = tasks.getChainState(taskInfo.chainId, false);
    return state ? state->lastProgress : 0;
}

// Without a state the update is lost, so a chain that should count needs its state first. The sum
// isn't capped at the task's maximum.
void ChainTasksUtilities::updateTaskProgress(PlayerChainTasks& tasks, const IChainTaskInfo& taskInfo, int updateBy)
{
    const auto state = tasks.getChainState(taskInfo.chainId, false);
    if (state && !isChainCompleted(tasks, taskInfo.chainId)) state->lastProgress += updateBy;
}

void ChainTasksUtilities::normalizeTasks(PlayerChainTasks& boardTasks, const ITaskPackage& tasksPackage)
{
    std::vector<Own<PlayerChainState>> kept;
    for (const auto& state : boardTasks.chainStates) {
        const auto chain = tasksPackage.getChainById(state->chainId);
        // A chain that is already listed as completed is skipped, which keeps its id from being
        // added twice.
        if (!chain || isChainCompleted(boardTasks, state->chainId)) continue;
        // In a chain of 3 tasks, a state with 2 completed stays and one with 3 turns into a
        // completed id.
        if (state->completedTasks < chain->tasksCount())
            kept.push_back(state);
        else
            boardTasks.completedChains.push_back(state->chainId);
    }
    boardTasks.chainStates = std::move(kept);
}

void ChainTasksUtilities::saveOnBackend(
    const Own<PlayerChainTasks>& tasks, bool overrideCompletedTasks, PendingActionMode mode)
{
    // The new revision is set before the action is queued. The provider compares it with the last
    // one it saw and rebuilds its tasks only when they differ.
    tasks->revision = newGuid();
    ApiPendingActions::addAction(make<ChainTasksSavePendingAction>(tasks, overrideCompletedTasks), mode);
}

}
