/*
 * Keeps the live tasks in step with the player's stored record and writes opened chains and
 * finished tasks back into it. Control runs in a circle: a change to the record is normalised and
 * saved, the save gives it a new revision, and the player update that follows makes
 * rebuildActiveTasks() publish the list anew. Tasks are made on first use and shared through the
 * cache, so the list, the cards and the counting see one object per id. init() has to come first,
 * and the record is there only after a player update.
 */
#include "catalogue/tasks/chain_tasks_provider.h"

#include "backend/player/merge_api.h"
#include "backend/records/pending_action_mode.h"
#include "board/controllers/i_experience_controller.h"
#include "board/controllers/i_population_controller.h"
#include "board/game/content_of.h"
#include "board/game/i_merge_world_controller.h"
#include "board/model/merge_item.h"
#include "board/model/merge_table.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_controller.h"
#include "catalogue/records/player_chain_tasks.h"
#include "catalogue/tasks/chain_tasks_utilities.h"
#include "economy/rewards/transaction_benefit_processor.h"
#include "runtime/subjects/subject_extensions.h"
#include "tutorials/framework/tutorial_manager.h"

namespace quarrytide {

ChainTasksProvider::ChainTasksProvider(const ITaskPackage& package, std::string routeId, size_t routeSlots)
    : package(package)
    , routeId(std::move(routeId))
    , routeSlots(routeSlots)
{
}

void ChainTasksProvider::init(Ref<ISubjectContext> newContext, Ref<ITaskController> taskController)
{
    // The controllers are set before the subscriptions, because the handlers reach through them: a
    // player update can lead down to a count of the table.
    context = newContext;
    loggedOut = SubjectExtensions::getCancellationToken(context);
    worldController = taskController->worldController();
    tableController = worldController->tableController();
    MergeApi::Instance().playerUpdate.subscribe(
        context, [this](const Own<MergePlayer>& player) { onPlayerUpdated(*player); });
    tableController->moveOnTable().subscribe(context, [this](const MergeMoveResult& move) { onMove(move); });
}

// ---- The live tasks -----------------------------------------------------------------------------------------------

void ChainTasksProvider::onPlayerUpdated(MergePlayer& player)
{
    // The record is replaced at every update, even when the revision is the same, so that later
    // changes go to the current one. Only a new revision rebuilds the tasks.
    playerTasks = PlayerChainTasksExtensions::getOrCreateChainTasks(player, package.tasksId);
    if (std::exchange(lastRevision, playerTasks->revision) != playerTasks->revision) rebuildActiveTasks();
}

void ChainTasksProvider::rebuildActiveTasks()
{
    // The loop runs over a copy of the cache, which makes erasing from the cache itself possible
    // here.
    for (const auto& task : cachedTasks())
        if (isTaskDone(*task)) tasksCache.erase(task->taskId());

    TaskList current;
    for (const auto& chain : package.chainsList) {
        if (!isChainActive(*chain)) continue;
        // The count of completed tasks is also the index of the current one: with 2 completed,
        // getTask(2) gives the third task.
        if (const auto info = chain->getTask(playerTasks->getChainState(chain->chainId, true)->completedTasks))
            current.push_back(getTask(info));
    }
    // The comparison goes by id and ignores order. When the same tasks remain, nothing is
    // published and the hook isn't called.
    if (ITaskExtensions::isSame(current, active.value())) return;
    active.setValue(current);
    onActiveTasksChanged();
}

// A task that was presented before its chain opened is the same object that becomes active later,
// so its progress and canFinish carry over.
Own<ITask> ChainTasksProvider::getTask(const Own<IChainTaskInfo>& info)
{
    if (const auto* cached = tasksCache.get(info->taskId())) return *cached;
    return tasksCache.set(info->taskId(), createNewTask(info));
}

ChainTasksProvider::TaskList ChainTasksProvider::cachedTasks() const
{
    TaskList tasks;
    for (const auto& [id, task] : tasksCache) tasks.push_back(task);
    return tasks;
}

bool ChainTasksProvider::isTaskDone(const ITask& task) const
{
    return ChainTasksUtilities::isTaskDone(*playerTasks, *task.taskInfo);
}

// An empty cell doesn't count, and a building counts only once it is constructed. Whatever is left
// must still be consumable for a task.
bool ChainTasksProvider::isItemViable(MergePoint point) const
{
    const auto content = contentOf(tableController->lastTable().value()->getCell(point));
    if (!content) return false;
    if (MergeRules::hasBuildingLogic(content) && !MergeRules::isBuildingConstructed(content)) return false;
    return MergeRules::isConsumableItemForTask(content->item);
}

// ---- Chains -------------------------------------------------------------------------------------------------------

bool ChainTasksProvider::isChainFinished(const ITaskChain& chain) const
{
    // The last task stands for the whole chain: with 3 tasks its place is 2, which is done once 3
    // are completed. The chain must have at least one task.
    return ChainTasksUtilities::isTaskDone(*playerTasks, *chain.tasks.back());
}

// A state alone doesn't make a chain active, since getReadyToUnlockChains() adds states to chains
// that are still closed. One of the two counts must have left 0.
bool ChainTasksProvider::isChainActive(const ITaskChain& chain) const
{
    const auto state = playerTasks->getChainState(chain.chainId, false);
    return state && (state->unlockedTasks != 0 || state->completedTasks != 0) && !isChainFinished(chain);
}

// Population and level are inclusive limits: a required level of 5 is met at level 5. The board is
// searched only when all other conditions hold.
bool ChainTasksProvider::canUnlockChain(const ITaskChain& chain) const
{
    if (isChainFinished(chain) || isChainActive(chain)) return false;
    const IChainTaskInfo& first = *chain.tasks.front();
    return worldController->getController<IPopulationController>()->currentPopulation().value()
        >= first.requiredPopulation
        && worldController->getController<IExperienceController>()->currentLevel().value() >= first.requiredLevel
        && (!first.requiredTutorial || TutorialManager::Instance().isFinishedTutorial(*first.requiredTutorial))
        && isRequiredGroupOnBoard(chain);
}

std::vector<Own<ITaskChain>> ChainTasksProvider::getReadyToUnlockChains()
{
    std::vector<Own<ITaskChain>> ready;
    for (const auto& chain : package.chainsList) {
        if (!canUnlockChain(*chain)) continue;
        playerTasks->getChainState(chain->chainId, true); // Moves may count for it before it has opened.
        ready.push_back(chain);
    }
    return ready;
}

// The save comes last because the update it causes may replace playerTasks and publish the opened
// chain before this method returns.
void ChainTasksProvider::unlockChain(int chainId)
{
    playerTasks->getChainState(chainId, true)->unlockedTasks = 1;
    ChainTasksUtilities::normalizeTasks(*playerTasks, package);
    save();
}

void ChainTasksProvider::finishTask(const ITask& task)
{
    // A second call for the same task ends here, so the prize isn't paid twice.
    if (isTaskDone(task)) return;
    // The caller must hold the task itself, because the reference is still used after the cache
    // has let go of it.
    tasksCache.erase(task.taskId());
    TransactionBenefitProcessor::give(task.taskInfo->prizes, RefererCategory::FinishTask, nullptr);
    completeTaskInChain(task.taskInfo->chainId);
}

// The stored progress belongs to the current task, so it goes back to 0 for the next one. In a
// chain of 3, the step from 2 to 3 makes normalizeTasks() move the chain to the completed ones. If
// the chain was there already, its state is just dropped again.
void ChainTasksProvider::completeTaskInChain(int chainId)
{
    const auto state = playerTasks->getChainState(chainId, true);
    state->lastProgress = 0;
    ++state->completedTasks;
    ChainTasksUtilities::normalizeTasks(*playerTasks, package);
    save();
}

void ChainTasksProvider::save()
{
    // The call gets its own handle to the record. The update that comes back during the save
    // assigns playerTasks, which would otherwise change the argument while it is in use.
    ChainTasksUtilities::saveOnBackend(Own(playerTasks), false, PendingActionMode::SaveAndNotifyImmediately);
}

}
