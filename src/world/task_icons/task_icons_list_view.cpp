/*
 * Keeps a strip of icons in step with the list of active tasks. Each list that arrives is stored
 * and a pass is planned on the strip's own queue; the pass compares the stored list with the icons
 * on show, removes those whose task is gone and adds the missing ones. Every frame lays the table
 * out again and decides whether the scroll hints show. The strip is active only while there are
 * tasks and nobody hides it.
 */
#include "world/task_icons/task_icons_list_view.h"

#include "catalogue/tasks/i_task.h"
#include "catalogue/tasks/i_task_controller.h"
#include "engine/ui/table.h"
#include "runtime/routes/routes_locker.h"
#include "runtime/subjects/scene_context.h"
#include "runtime/subjects/subject_extensions.h"
#include "shell/tools/widget_toolkit_extensions.h"
#include "world/composition/world_icon_storage.h"
#include "world/task_icons/task_icon.h"

namespace quarrytide {

void TaskIconsListView::init(const Own<ITaskController>& taskController, Own<WorldIconStorage> newWorldIconStorage)
{
    worldIconStorage = std::move(newWorldIconStorage);
    // The storage and the queue must be in place before the subscription, since handling a list
    // relies on both.
    panelLocker = make<RoutesLocker>(Ref<ISubjectContext>(context));
    table->object()->destroyChildren();
    taskController->activeTasks().subscribe(context, [this](const TaskList& tasks) {
        if (exists()) planRenderTasks(tasks);
    });
}

Ref<TaskIcon> TaskIconsListView::getWidget(const ITask& task) const
{
    const auto* icon = visibleItems.get(task.taskId());
    return icon ? *icon : nullptr;
}

void TaskIconsListView::hideUntilEnd(const Ref<ISubjectContext>& hidingContext)
{
    // Holds are counted, so with two hiding contexts the strip returns only after both have ended.
    ++hidingContexts;
    refreshActive();
    lifetime(hidingContext).registerSubscription([self = Ref(this)] {
        if (!self) return;
        --self->hidingContexts;
        self->refreshActive();
    });
}

void TaskIconsListView::refreshActive()
{
    object()->setActive(isVisible && hidingContexts == 0);
}

void TaskIconsListView::setTasksViewScrollEnable(bool value)
{
    scrollView->setEnabled(value);
}

int TaskIconsListView::currentDepth() const
{
    return scrollView->panel()->depth;
}

void TaskIconsListView::setDepth(int newDepth)
{
    scrollView->panel()->depth = newDepth;
}

// ---- Following the tasks ------------------------------------------------------------------------------------------

void TaskIconsListView::planRenderTasks(const TaskList& tasks)
{
    const bool wasVisible = std::exchange(isVisible, !tasks.empty());
    refreshActive();
    // The scroll position is reset only when the strip appears, so a later change of tasks doesn't
    // move it.
    if (isVisible && !wasVisible) {
        table->reposition();
        scrollView->reset();
        showArrows(false);
    }
    newTasks = tasks;
    // The pass reads newTasks when it runs, so a pass that had to wait shows the latest list and
    // not the one that planned it.
    const auto pass = [self = Ref(this)] {
        self->renderTasks();
        return finishedTask();
    };
    panelLocker->addPlanActionFirstAsync(
        "TaskIconsListView_planRenderTasks", pass, SubjectExtensions::getCancellationToken(context));
}

void TaskIconsListView::renderTasks()
{
    // The loop walks over a copy, because it erases from the map.
    for (const auto& [taskId, icon] : OrderedMap(visibleItems)) {
        if (std::ranges::any_of(newTasks, [&](const Own<ITask>& task) { return task->taskId() == taskId; })) continue;
        // The pass doesn't wait for the icon to shrink. The icon leaves the map at once, so a task
        // that comes back meanwhile gets a new one.
        forget(removeIcon(icon));
        visibleItems.erase(taskId);
    }
    for (const auto& task : newTasks)
        if (!visibleItems.contains(task->taskId())) addIcon(task);
}

Task<> TaskIconsListView::removeIcon(Ref<TaskIcon> icon)
{
    co_await icon->hide(tween);
    if (exists()) setTasksViewScrollEnable(true);
}

void TaskIconsListView::addIcon(const Own<ITask>& task)
{
    const auto icon = taskIconPrefab.instantiate<TaskIcon>(table->object());
    icon->object()->setName(task->taskId());
    visibleItems.set(task->taskId(), icon);
    icon->init(task, *worldIconStorage);
    WidgetToolkitExtensions::addDragScrollViewColliders(scrollView, icon->object(), true);
    // The node is set by init, so this must come after it.
    icon->tweenNode->setScale({});
    tween->runAction(icon->tweenNode, UTweenAction::Ease(Easing::EaseInOut(), UTweenAction::ScaleTo(0.6f, 1)));
}

// Icons that grow and shrink push their neighbours, so the strip is laid out in every frame.
void TaskIconsListView::refreshTable()
{
    table->reposition();
    // Pulling back during a drag would work against the player's finger.
    if (!scrollView->isDragged()) scrollView->pullBack(false);
    showArrows(scrollView->shouldMove());
}

void TaskIconsListView::showArrows(bool show)
{
    for (const auto& arrow : arrows) arrow->setActive(show);
    ground->setEnabled(show);
}

}
