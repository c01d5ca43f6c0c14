/*
 * Binds an icon to one task: init follows its progress, connects the tap and lets the task draw
 * its picture, and hide ends the icon's life.
 */
#include "world/task_icons/task_icon.h"

#include "catalogue/tasks/i_task.h"
#include "popups/tasks/task_pop_up_route.h"
#include "shell/scenes/game_scene.h"
#include "shell/tween/tween_tasks.h"
#include "shell/widgets/candy_label.h"
#include "shell/widgets/gg_button.h"

#include <fmt/format.h>

namespace quarrytide {

void TaskIcon::init(Own<ITask> newTask, const WorldIconStorage& worldIconStorage)
{
    task = std::move(newTask);
    tweenNode = UTweenTaskExtensions::getTweenNode(*this);
    // A task whose maximum is below 1 has nothing to count, so its plate is hidden and no progress
    // is followed.
    const bool counts = task->maxProgress() >= 1;
    if (counts) task->progress.subscribe(context, [this](int count) { setProgress(count); });
    progressWidget->setActive(counts);
    if (button) button->signalOnClick.AddListener(this, &TaskIcon::onClick);
    task->renderIcon(*this, worldIconStorage);
}

void TaskIcon::setProgress(int newCount)
{
    constexpr auto RedLabelColor = "FC5E2D";
    const int maxProgress = task->maxProgress();
    // Progress beyond the maximum is cut: 7 of 5 reads 5/5.
    if (progressLabel)
        progressLabel->setText(
            fmt::format("[c][{0}]{1}[-][/c]/{2}", RedLabelColor, std::min(newCount, maxProgress), maxProgress));
}

void TaskIcon::onClick()
{
    if (task->progress.value() == task->maxProgress()) return;
    const auto scene = GameScene::activeScene();
    // The route gets its own task and scene, so it doesn't need the icon when it runs.
    scene->planRouteIfNotScheduled("TaskPopUpRoute_onClick", scene->context,
        [task = task, scene] { return TaskPopUpRoute::startRoute(task, scene); });
}

Task<> TaskIcon::hide(Ref<UTweenManager> tween)
{
    // The icon may still be growing in, and that action would work against the shrinking.
    tween->stopAllActions(tweenNode);
    co_await UTweenTaskExtensions::runActionAndWait(tween, tweenNode, UTweenAction::ScaleTo(0.5f, 0));
    if (exists()) object()->destroy();
}

}
