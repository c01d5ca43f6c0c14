/*
 * Runs planned flows one after another. Each add method puts an entry into planedActions and calls
 * planActionAsync(), which makes sure that the single runner, doPlanedAction(), is going and then
 * polls the entry every frame. The runner sorts the list, takes the front entry, awaits it through
 * perform() and marks it finished. Both sides share ownership of the entry, and its isFinished
 * flag carries the outcome back. The runner ends when nothing is left here or in the parent, and
 * the next planning starts it again.
 */
#include "runtime/routes/routes_locker.h"

#include "engine/core/log.h"
#include "runtime/subjects/subject_extensions.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
// The Own is taken by value, so the waiting coroutine itself keeps the locker alive. It ends on
// release and also when the locker's context ends, since the result is ignored; either way the
// queue moves on.
Task<> untilUnblocked(Own<SubjectLocker> locker)
{
    co_await locker->waitForUnblock();
}
}

RoutesLocker::RoutesLocker(Ref<ISubjectContext> subjectContext)
    : context(subjectContext)
{
}

RoutesLocker::RoutesLocker(Ref<RoutesLocker> parent)
    : context(parent->context)
    , parent(parent)
{
}

// ---- Planning -----------------------------------------------------------------------------------------------------

std::vector<int> RoutesLocker::waitingPriorities(bool ignoreManualPriority) const
{
    std::vector<int> priorities;
    for (const auto& entry : planedActions)
        if (!ignoreManualPriority || !entry->isManualPriority) priorities.push_back(entry->priority);
    return priorities;
}

int RoutesLocker::getMaxPriority(bool ignoreManualPriority) const
{
    const auto waiting = waitingPriorities(ignoreManualPriority);
    return waiting.empty() ? 1 : std::ranges::max(waiting) + 1;
}

int RoutesLocker::getMinPriority(bool ignoreManualPriority) const
{
    const auto waiting = waitingPriorities(ignoreManualPriority);
    return waiting.empty() ? 0 : std::ranges::min(waiting) - 1;
}

PlanedRoute RoutesLocker::addPlanActionLastAsync(
    std::string id, ActionTask actionTask, CancellationToken token, bool ignoreManualPriority)
{
    // On an empty queue this is 1 + 1 = 2; with that flow waiting, the next gets 3 + 1 = 4. Manual
    // priorities aren't counted by default, so a manual 50 still runs after both.
    const int priority = getMaxPriority(ignoreManualPriority) + 1;
    const auto entry = make<PlanedAction>(std::move(id), std::move(actionTask), std::move(token), priority);
    planedActions.push_back(entry);
    return PlanedRoute(planActionAsync(entry));
}

PlanedRoute RoutesLocker::addPlanActionFirstAsync(
    std::string id, ActionTask actionTask, CancellationToken token, bool ignoreManualPriority)
{
    // Mirrors the above downwards: 0 - 1 = -1 on an empty queue, then -2 - 1 = -3, so of several
    // flows planned this way the latest runs first.
    const int priority = getMinPriority(ignoreManualPriority) - 1;
    const auto entry = make<PlanedAction>(std::move(id), std::move(actionTask), std::move(token), priority);
    planedActions.insert(planedActions.begin(), entry);
    return PlanedRoute(planActionAsync(entry));
}

PlanedRoute RoutesLocker::addPlanActionPriorityAsync(
    std::string id, int priority, ActionTask actionTask, CancellationToken token)
{
    const auto entry = make<PlanedAction>(std::move(id), std::move(actionTask), std::move(token), priority, true);
    planedActions.push_back(entry);
    return PlanedRoute(planActionAsync(entry));
}

SubjectLocker::Lock RoutesLocker::block(Ref<ISubjectContext> blockContext, std::string id)
{
    const auto locker = make<SubjectLocker>(blockContext);
    // Taken before the wait is planned, so that the wait can't find the locker free and end at
    // once.
    const auto lock = locker->block(blockContext);
    addPlanActionLastAsync(std::move(id), [locker] { return untilUnblocked(locker); });
    return lock;
}

Task<PlanedActionResult> RoutesLocker::planActionAsync(Own<PlanedAction> entry)
{
    // The entry must be in the list by now, because the runner stops when it finds nothing to do.
    // If a runner is already at work, this call returns without effect.
    forget(doPlanedAction());
    while (!entry->isFinished && !isDropped(*entry)) co_await nextFrame();
    // A token cancelled while the flow runs ends this wait with CancellationRequested, although
    // the flow itself goes on.
    co_return isDropped(*entry) ? PlanedActionResult::CancellationRequested : PlanedActionResult::Finished;
}

// ---- Running ------------------------------------------------------------------------------------------------------

Task<> RoutesLocker::doPlanedAction()
{
    if (std::exchange(planedActionLaunched, true)) co_return;
    // A busy parent keeps the loop going while the list is empty, but doesn't hold back flows
    // planned here.
    while (isBlockedPlanedList()) {
        isRouteBlocked.setValue(true);
        if (planedActionBlockedLaunch.value() || planedActions.empty()) {
            co_await nextFrame();
            continue;
        }
        // Sorted again at each turn, because flows may be planned while another runs. Stability
        // keeps equal values in list order: 4, -1, 4 runs as -1, the first 4, the second 4.
        std::ranges::stable_sort(planedActions, {}, [](const auto& entry) { return entry->priority; });
        // Held in a member while it runs, so that isPlanned() and isBlockedPlanedList() still see
        // it after it leaves the list.
        currentPlanedAction = planedActions.front();
        planedActions.erase(planedActions.begin());
        co_await perform(currentPlanedAction);
        // Also reached by a flow that threw, so its planner gets Finished unless it was dropped.
        currentPlanedAction->isFinished = true;
        currentPlanedAction.reset();
    }
    // Reset before the value is published: a listener that plans a flow in response can then start
    // a new runner. In the other order its flow would lie in the list with nobody to run it.
    planedActionLaunched = false;
    isRouteBlocked.setValue(false);
}

Task<> RoutesLocker::perform(Own<PlanedAction> entry)
{
    if (isDropped(*entry) || !entry->actionTask) co_return;
    try {
        // If the lambda is a coroutine, its captures live in the function object and not in the
        // coroutine's frame. The entry owned here keeps them alive until the task ends.
        co_await entry->actionTask();
    } catch (...) {
        logException(std::current_exception());
    }
}

bool RoutesLocker::isBlockedPlanedList() const
{
    return (parent && parent->isBlockedPlanedList()) || currentPlanedAction || !planedActions.empty();
}

bool RoutesLocker::isPlanned(const std::string& actionId) const
{
    const auto has = [&](const Own<PlanedAction>& entry) { return entry->id == actionId; };
    return (currentPlanedAction && has(currentPlanedAction)) || std::ranges::any_of(planedActions, has);
}

Task<bool> RoutesLocker::waitForUnblockPlanetList()
{
    // An idle queue gives true without a wait, even if the context has already ended.
    const auto ended = SubjectExtensions::getCancellationToken(context);
    while (isBlockedPlanedList()) {
        co_await nextFrame();
        if (ended.cancelled()) co_return false;
    }
    co_return true;
}

std::string RoutesLocker::getDebugInfo() const
{
    std::string info;
    if (!currentPlanedAction) info += "Current Planed Action - null \n";
    if (planedActions.empty()) info += "Planed Action list - empty \n";
    if (currentPlanedAction) info += "\nCurrent Planed Action: " + currentPlanedAction->id + "\n\n";
    // This is the stored order, which is sorted only when a flow is taken, so later plannings may
    // run in another order.
    for (size_t i = 0; i < planedActions.size(); ++i) info += fmt::format("{}: {}\n", i, planedActions[i]->id);
    return info;
}

}
