/*
 * Draws buttons that complete, add or renew daily objectives and change their level. The two
 * dropdowns work on descriptions, which serve both as labels and as keys: a click turns the chosen
 * text back into its task. Completing a task or adding a level here is followed by an explicit
 * save to the backend.
 */
#include "devtools/pages/events/daily_objectives_game_test.h"

#include "shop/daily_objectives/daily_objectives_manager.h"
#include "shop/daily_objectives/daily_objectives_task_list.h"

namespace quarrytide {

namespace {
// Finds the task again by the text shown in a dropdown, and gives null when nothing is chosen. The
// text must come from getDescriptionWithAction, as both dropdowns' texts do.
const DailyObjectivesTask* objectiveDescribedAs(const std::optional<std::string>& description)
{
    return description ? DailyObjectivesTaskList::getTaskIdFromDescriptionWithAction(*description) : nullptr;
}
}

void DailyObjectivesGameTest::drawWidget()
{
    DailyObjectivesManager& objectives = DailyObjectivesManager::Instance();
    if (Button("Complete all tasks")) objectives.testCompleteAllTask();
    if (Button("Get new tasks")) objectives.initNewDailyTasks(false);
    if (Button("Add all task")) objectives.testAddAllTask();
    Label("");
    if (Button("Add level")) {
        objectives.addLevel();
        objectives.saveTaskOnBackend();
    }
    if (Button("Remove level")) objectives.testRemoveLevel();
    if (Button("Reset level")) objectives.testResetLevel();
    Label("");
    drawCompleteTask();
    Label("");
    drawAddTask();
}

void DailyObjectivesGameTest::drawCompleteTask()
{
    DailyObjectivesManager& objectives = DailyObjectivesManager::Instance();
    Texts open;
    for (const auto& record : objectives.dailyObjectivesTasksInfo()) {
        const DailyObjectivesTask* task = DailyObjectivesManager::getTaskById(record->taskId);
        // Leaves out records whose task is no longer known, those already completed, and the one
        // for completing all the others.
        if (task && !record->isTaskCompleted && record->actionType != TaskSpecialization::CompleteAllTask)
            open.push_back(task->getDescriptionWithAction());
    }
    currentTask = Dropdown("Complete task: ", currentTask, open);

    // Button is called on each draw, so it stays visible; without a click the task is null and
    // nothing below happens.
    const DailyObjectivesTask* task = Button("Complete") ? objectiveDescribedAs(currentTask) : nullptr;
    // The description leads only to a task, while completion needs the player's record of it,
    // which may be absent.
    if (const auto record = task ? objectives.getTaskInfoById(task->taskId()) : nullptr) {
        DailyObjectivesManager::completeTask(record);
        objectives.saveTaskOnBackend();
    }
}

void DailyObjectivesGameTest::drawAddTask()
{
    Texts all;
    // Unlike the list above, this one offers every task in the task list, whatever the player
    // already has.
    for (const DailyObjectivesTask& task : DailyObjectivesTaskList::tasks())
        all.push_back(task.getDescriptionWithAction());
    taskDescription = Dropdown("Add task by description: ", taskDescription, all);
    if (const DailyObjectivesTask* task = Button("Add") ? objectiveDescribedAs(taskDescription) : nullptr)
        DailyObjectivesManager::Instance().testAddTask(*task);
}

}
