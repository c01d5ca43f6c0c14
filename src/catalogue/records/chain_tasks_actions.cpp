/*
 * Applies saved or reset chain-task progress to the player's record. Both actions find the package
 * by its id, creating the record if needed, and do nothing when the id is empty.
 */
#include "catalogue/records/chain_tasks_actions.h"

namespace quarrytide {

void ChainTasksSavePendingAction::fields(Fields& f)
{
    f("chainTasks", chainTasks, ifSet);
    f("overrideCompletedTasks", overrideCompletedTasks);
}

void ChainTasksSavePendingAction::updatePlayer(MergePlayer& player)
{
    if (const auto board = PlayerChainTasksExtensions::getOrCreateChainTasks(player, chainTasks->tasksId))
        board->overrideTasks(*chainTasks, overrideCompletedTasks);
}

// The record itself stays in the player's list with its id and revision; just the progress is
// emptied.
void ChainTasksResetPendingAction::updatePlayer(MergePlayer& player)
{
    const auto board = PlayerChainTasksExtensions::getOrCreateChainTasks(player, tasksId);
    if (!board) return;
    board->chainStates.clear();
    board->completedChains.clear();
}

}
