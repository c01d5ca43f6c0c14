/*
 * Turns moves into saved progress for the cached tasks. A move is scored by each task, the score
 * is added to the player's record, and the task's progress then shows the new total. If a task was
 * updated or checkNewChains returns true, the tasks route is requested, and a refused request is
 * noted in isRequestWaiting.
 */
#include "catalogue/tasks/merge_move_task_provider.h"

#include "board/game/content_of.h"
#include "board/model/merge_item.h"
#include "board/model/merge_table.h"
#include "board/tables/i_merge_table_controller.h"
#include "catalogue/records/player_chain_tasks.h"
#include "catalogue/tasks/chain_tasks_utilities.h"
#include "catalogue/tasks/merge_move_task.h"

namespace quarrytide {

MergeMoveTaskProvider::MergeMoveTaskProvider(const MergeMoveTasksPackage& package)
    : ChainTasksProvider(package, "MergeMoveTaskProvider_requestTasksRoute", 1)
{
}

Own<ITask> MergeMoveTaskProvider::createNewTask(const Own<IChainTaskInfo>& info)
{
    const auto task = make<MergeMoveTask>(as<MergeMoveTaskInfo>(info));
    // A new task object takes its progress from the record, so it continues where the chain stood.
    task->progress.setValue(storedProgress(*task));
    return task;
}

void MergeMoveTaskProvider::onMove(const MergeMoveResult& move)
{
    bool wasOneUpdated = false;
    // The |= evaluates addScore for each task, even after one was updated; a short-circuiting ||
    // would leave the later ones without their score.
    for (const auto& task : cachedTasks()) wasOneUpdated |= addScore(*task, as<MergeMoveTask>(task)->getScore(move));
    // checkNewChains is called just when no task was updated.
    if ((wasOneUpdated || checkNewChains()) && !requestTasksRoute()) isRequestWaiting = true;
}

// A task that was complete before a restart can be finished after any move.
bool MergeMoveTaskProvider::addScore(ITask& task, int score)
{
    // Read this before the update, as stored + score below would otherwise count the score twice.
    const int stored = storedProgress(task);
    if (score < 1 && stored < task.maxProgress()) return false;
    ChainTasksUtilities::updateTaskProgress(*playerTasks, *task.taskInfo, score);
    task.canFinish = stored + score >= task.maxProgress();
    if (task.progress.setValue(stored + score)) save();
    return true;
}

bool MergeMoveTaskProvider::prepareToPresent(ITask& task)
{
    task.progress.setValue(storedProgress(task));
    return true;
}

// Inhabitants count here although they are collected: the second island's first chain waits for a cocktail.
bool MergeMoveTaskProvider::isRequiredGroupOnBoard(const ITaskChain& chain) const
{
    const auto isPresent = [this](MergePoint point) {
        const auto content = contentOf(tableController->lastTable().value()->getCell(point));
        return isItemViable(point)
            || (content && content->item->mergeConsumableType == MergeConsumableType::Population);
    };
    return !chain.requiresGroup
        || tableController->getCountOfItemsGroupWithMatchingConditions(*chain.requiresGroup, isPresent) > 0;
}

int MergeMoveTaskProvider::storedProgress(const ITask& task) const
{
    return ChainTasksUtilities::getTaskProgress(*playerTasks, *task.taskInfo);
}

}
