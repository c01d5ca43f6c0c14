/*
 * Runs the flows that offer ready chains and finishable tasks on cards. requestTasksRoute() takes
 * a slot and queues runInSlot(), which goes through the chains first and the tasks after them,
 * then gives the slot back. The record changes only in the callbacks passed to the cards, so a
 * flow looks at the record afterwards to learn what happened. Because the scene or the login can
 * end during a wait, canGoOn() is asked before a flow continues.
 */
#include "catalogue/tasks/chain_tasks_provider.h"

#include "board/game/i_merge_world_controller.h"
#include "catalogue/tasks/create_object_task.h"
#include "catalogue/tasks/task_dialog_viewer.h"
#include "popups/tasks/task_requirement_pop_up.h"
#include "services/analytics/analytics_manager.h"

namespace quarrytide {

// ---- Planning a flow ----------------------------------------------------------------------------------------------

// A flow that was planned in a scene that has gone holds no slot any more, whether or not it ever ran.
bool ChainTasksProvider::requestTasksRoute()
{
    const SceneRef scene = GameScene::activeScene();
    std::erase_if(takenSlots, [this](const SceneRef& taken) { return !canGoOn(taken); });
    if (takenSlots.size() >= routeSlots) return false;
    // The slot is taken before the request, so it is counted even if the flow starts within the
    // call. If the scene refuses the route, the slot is given back. The route holds the provider,
    // which keeps it alive while the flow waits.
    takenSlots.push_back(scene);
    const auto route = [self = ownOf(*this), scene] { return self->runInSlot(scene); };
    if (!worldController->requestSceneRoute(routeId, context, route)) takenSlots.pop_back();
    return true;
}

Task<> ChainTasksProvider::runInSlot(SceneRef scene)
{
    // An error ends only this flow. It is logged here so that the slot below is still released.
    try {
        co_await showTaskRoutes(scene);
    } catch (const std::exception& error) {
        logException(error);
    }
    // Flows of one scene have equal entries, so removing either leaves the right number. There may
    // be none left if a later request has already swept it out.
    if (const auto slot = std::ranges::find(takenSlots, scene); slot != takenSlots.end()) takenSlots.erase(slot);
    // The slot has to be free by now, or a provider with a single slot would refuse its own
    // follow-up. The waiting flag is cleared only when the scene can go on.
    if (canGoOn(scene) && std::exchange(isRequestWaiting, false)) requestTasksRoute();
}

bool ChainTasksProvider::canGoOn(const SceneRef& scene) const
{
    // The scene is tested by itself as well, since an empty reference could otherwise equal an
    // absent active scene.
    return !loggedOut.cancelled() && scene && scene == GameScene::activeScene();
}

// ---- The flow -----------------------------------------------------------------------------------------------------

// Moves and answers of the backend come in between, so everything is asked again before its card.
Task<> ChainTasksProvider::showTaskRoutes(SceneRef scene)
{
    if (!canGoOn(scene)) co_return;
    for (const auto& chain : getReadyToUnlockChains())
        if (canGoOn(scene) && canUnlockChain(*chain)) co_await showChainUnlockRoute(scene, chain);
    // The copy is taken after the chains, so it includes tasks that their cards have brought into
    // the cache. Finishing a task erases it from the cache, not from this copy.
    for (const auto& task : cachedTasks())
        if (canGoOn(scene) && task->canFinish && !isTaskDone(*task)) co_await showTaskFinishRoute(scene, task);
}

Task<> ChainTasksProvider::showChainUnlockRoute(SceneRef scene, Own<ITaskChain> chain)
{
    co_await present(scene, getTask(chain->tasks.front()), [self = ownOf(*this), chain] {
        // A tap still counts when the scene has changed, but not after a logout.
        if (!self->loggedOut.cancelled()) self->unlockChain(chain->chainId);
    });
}

Task<> ChainTasksProvider::showTaskFinishRoute(SceneRef scene, Own<ITask> task)
{
    const IChainTaskInfo& info = *task->taskInfo;
    const ItemRef createdObject = as<CreateObjectTask>(task) ? task->iconItem() : ItemRef();
    AnalyticsManager::Instance().logFinishTask(info.taskId(), info.chainSequenceId, createdObject);

    co_await TaskDialogViewer::showTaskDialogs(task->taskInfo, TaskDialogPlacement::OnTaskReady);
    if (!canGoOn(scene)) co_return;
    const auto finish = [self = ownOf(*this), task] {
        if (!self->loggedOut.cancelled()) self->finishTask(*task);
    };
    co_await TaskRequirementPopUp::showPopUp(
        {task, TaskRequirementPopUp::Mode::GivePrize, finish}, worldController->worldIconStorage());
    // The record tells whether the card was tapped. Without a tap the task isn't done, and neither
    // the closing dialogs nor the next task follow.
    if (!canGoOn(scene) || !isTaskDone(*task)) co_return;
    co_await TaskDialogViewer::showTaskDialogs(task->taskInfo, TaskDialogPlacement::AfterTask);

    // After place 2 in a chain of 3, getTask(3) gives none and the flow ends.
    const auto next = package.getChainById(info.chainId)->getTask(info.chainSequenceId + 1);
    if (next && canGoOn(scene)) co_await showTaskUnlockRoute(scene, next);
}

// No action is passed, because the chain is open already and its next task becomes current through
// the completed count. The card only informs.
Task<> ChainTasksProvider::showTaskUnlockRoute(SceneRef scene, Own<IChainTaskInfo> info)
{
    if (co_await present(scene, getTask(info), {}))
        AnalyticsManager::Instance().logUnlockTask(info->taskId(), info->chainSequenceId);
}

// Shows what a task asks for. False when the player has done that already, or doesn't get to see the card.
Task<bool> ChainTasksProvider::present(SceneRef scene, Own<ITask> task, std::function<void()> completeAction)
{
    // A task that can be finished already gets no requirement card. The task loop in
    // showTaskRoutes() finds it in the cache and offers its prize instead, even for a chain that
    // hasn't opened; completing it makes the chain active.
    if (task->canFinish || !prepareToPresent(*task)) co_return false;
    co_await TaskDialogViewer::showTaskDialogs(task->taskInfo, TaskDialogPlacement::BeforeTask);
    if (!canGoOn(scene)) co_return false;
    co_await TaskRequirementPopUp::showPopUp(
        {task, TaskRequirementPopUp::Mode::Requirement, completeAction}, worldController->worldIconStorage());
    // True means that the card was shown and the flow may go on, not that the player tapped it.
    co_return canGoOn(scene);
}

}
