/*
 * Marks the task chains of both islands as completed in a player's record. buildTaskLists() has to
 * run before completeAll(), because the packages need the story's dialogs.
 */
#include "kit/finished_tasks.h"

#include "catalogue/task_lists/main_create_object_tasks_list.h"
#include "catalogue/task_lists/main_merge_move_tasks_list.h"
#include "catalogue/task_lists/second_create_object_tasks_list.h"
#include "catalogue/task_lists/second_merge_move_tasks_list.h"
#include "data/json/json_resource.h"
#include "popups/dialogs/ser_all_dialogs.h"
#include "popups/dialogs/ser_dialog_holder.h"

namespace quarrytide {

namespace {
std::vector<const ITaskPackage*> allTaskPackages()
{
    return {&MainCreateObjectTasksList::getPackage(), &MainMergeMoveTasksList::getPackage(),
        &SecondCreateObjectTasksList::getPackage(), &SecondMergeMoveTasksList::getPackage()};
}
}

void FinishedTasks::buildTaskLists()
{
    SerDialogHolder::dialogs() = JsonResource::readResourceFromFile<SerAllDialogs>("dialogs");
    // The answer is dropped: asking for the packages is what builds them, with the dialogs already
    // in place.
    allTaskPackages();
}

void FinishedTasks::completeAll(ApiPlayer& player)
{
    for (const ITaskPackage* package : allTaskPackages()) {
        const auto record = PlayerChainTasksExtensions::getOrCreateChainTasks(*player.mergeData, package->tasksId);
        // Emptied first, so that a second call doesn't list a chain twice.
        record->completedChains.clear();
        for (const auto& chain : package->chainsList) record->completedChains.push_back(chain->chainId);
    }
}

}
