/*
 * Measures tasks against the board and asks for a flow when one can be finished or a chain can
 * open. Moves and changes of the active list both end in onTableUpdated(), which recounts every
 * cached task, and a task is also recounted just before its card. Ordinary items are counted,
 * while a factory is judged by its construction.
 */
#include "catalogue/tasks/create_object_task_provider.h"

#include "board/game/content_of.h"
#include "board/model/merge_item.h"
#include "board/model/merge_table.h"
#include "board/tables/i_merge_table_controller.h"
#include "catalogue/tasks/create_object_task.h"

namespace quarrytide {

// Two slots let one flow wait while another runs, so what a move brings about during a flow still
// gets its turn.
CreateObjectTaskProvider::CreateObjectTaskProvider(const CreateObjectTasksPackage& package)
    : ChainTasksProvider(package, "CreateObjectTaskProvider_requestTasksRoute", 2)
{
}

Own<ITask> CreateObjectTaskProvider::createNewTask(const Own<IChainTaskInfo>& info)
{
    return make<CreateObjectTask>(as<CreateObjectTaskInfo>(info));
}

void CreateObjectTaskProvider::onTableUpdated()
{
    bool canFinishOne = false;
    for (const auto& task : cachedTasks()) {
        manageTask(*as<CreateObjectTask>(task));
        // The loop doesn't stop at the first finishable task, because the progress of the others
        // must be updated too.
        canFinishOne |= task->canFinish;
    }
    if (canFinishOne || checkNewChains()) requestTasksRoute();
}

bool CreateObjectTaskProvider::prepareToPresent(ITask& task)
{
    auto& createObject = dynamic_cast<CreateObjectTask&>(task);
    // With the alternative in place there is nothing left to ask for, so the card is skipped.
    if (isAlternativeItemDone(createObject)) return false;
    manageTask(createObject);
    return true;
}

bool CreateObjectTaskProvider::isRequiredGroupOnBoard(const ITaskChain& chain) const
{
    const auto isViable = [this](MergePoint point) { return isItemViable(point); };
    // A chain that names no group never opens through this provider.
    return chain.requiresGroup
        && tableController->getCountOfItemsGroupWithMatchingConditions(*chain.requiresGroup, isViable) > 0;
}

void CreateObjectTaskProvider::manageTask(CreateObjectTask& task) const
{
    if (task.info().mergeItems.item()->specialItemType == SpecialItemType::Factory)
        manageFactoryTask(task);
    else
        manageItemTask(task);
}

void CreateObjectTaskProvider::manageItemTask(CreateObjectTask& task) const
{
    // The alternative counts as the full amount: if 3 are wanted and only 1 is there, the progress
    // still becomes 3. Without it the true count is shown, which may exceed the amount.
    const int count = isAlternativeItemDone(task) ? task.maxProgress() : countViable(task.info().mergeItems);
    task.canFinish = count >= task.maxProgress();
    task.progress.setValue(count);
}

void CreateObjectTaskProvider::manageFactoryTask(CreateObjectTask& task) const
{
    const auto places = tableController->getItemLocations(task.info().mergeItems.item());
    const auto factory =
        places.empty() ? nullptr : contentOf(tableController->lastTable().value()->getCell(places.front()));
    // A factory that isn't on the table gives no content, so the task can't be finished and its
    // progress is 0.
    task.canFinish = factory && factory->tag == MergeCellContentTag::ConstructionDone;
    task.progress.setValue(task.canFinish ? COMPLETABLE_FACTORY_TASK_PROGRESS_VALUE : 0);
}

bool CreateObjectTaskProvider::isAlternativeItemDone(const CreateObjectTask& task) const
{
    const auto& alternative = task.info().alternativeMergeItem;
    if (!alternative) return false;
    if (alternative->item()->specialItemType != SpecialItemType::Factory)
        return countViable(*alternative) >= alternative->amount;
    // A factory as the alternative isn't counted. It must be on the table and its required items
    // must pass atLeastOneItem(), so the amount plays no part.
    const auto factory = tableController->getItemFromTable(alternative->mergeItemSerializationId);
    return factory && MergeItemRequirementExtensions::atLeastOneItem(factory->requiredItems);
}

int CreateObjectTaskProvider::countViable(const MergeItemQuantity& wanted) const
{
    return tableController->getItemsCountWithMatchingConditions(
        wanted.mergeItemSerializationId, [this](MergePoint point) { return isItemViable(point); });
}

}
