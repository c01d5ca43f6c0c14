#pragma once

#include "runtime/routes/subject_locker.h"

namespace quarrytide {

enum class PlanedActionResult { CancellationRequested = 1, Finished = 2 };

// Tells how a planned route ended. Unlike other tasks it may be dropped: the queue logs what fails.
class PlanedRoute : public Task<PlanedActionResult> {
public:
    explicit PlanedRoute(const Task<PlanedActionResult>& task)
        : Task(task)
    {
    }
};

// A scene's queue of flows: pop-ups, reward flights, tutorial steps, offers. They run one at a time, lowest priority
// value first, in the order of planning where it is equal; one that fails is logged and the next one runs.
//
//     scene->lockerRoutes->addPlanActionLastAsync("LevelUp", [self = Ref(this)] { return self->showRewards(); },
//         SubjectExtensions::getCancellationToken(context));
//
// The queue holds the lambda until its turn, so capture a Ref: an Own of something that holds the queue would keep both
// alive for ever. The token drops the flow when its object's context ends first.
//
// A running flow is never interrupted. A token that is cancelled before the flow's turn drops it. Whoever must keep
// the queue waiting takes block().
class RoutesLocker final : public virtual Object {
public:
    // When the context ends, everybody stops waiting for the queue.
    explicit RoutesLocker(Ref<ISubjectContext> subjectContext);
    explicit RoutesLocker(Ref<RoutesLocker> parent); // A child queue also counts as busy while its parent is.

    BehaviorSubject<bool> isRouteBlocked{false}; // true while something runs or waits
    BehaviorSubject<bool> planedActionBlockedLaunch{false}; // while true, the next flow doesn't begin

    using ActionTask = std::function<Task<>()>;
    PlanedRoute addPlanActionLastAsync(
        std::string id, ActionTask actionTask, CancellationToken token = {}, bool ignoreManualPriority = true);
    PlanedRoute addPlanActionFirstAsync(
        std::string id, ActionTask actionTask, CancellationToken token = {}, bool ignoreManualPriority = true);
    PlanedRoute addPlanActionPriorityAsync(
        std::string id, int priority, ActionTask actionTask, CancellationToken token = {});

    // Lets the flows planned before run and then holds the queue, until the lock is released or the context ends.
    SubjectLocker::Lock block(Ref<ISubjectContext> blockContext, std::string id);

    // Drops what waits and all that is planned from now on. The flow that runs goes on.
    void close() { isClosed = true; }

    // The number of waiting flows, without the running one.
    int planedActionsCount() const { return static_cast<int>(planedActions.size()); }
    bool isPlanned(const std::string& actionId) const; // True while a flow with this id runs or waits.
    bool isBlockedPlanedList() const;
    Task<bool> waitForUnblockPlanetList(); // true when the queue is idle, false when its context ended first
    std::string getDebugInfo() const;

private:
    struct PlanedAction {
        std::string id;
        ActionTask actionTask;
        CancellationToken token;
        int priority = 0;
        bool isManualPriority = false;
        bool isFinished = false;
    };
    bool isDropped(const PlanedAction& entry) const { return isClosed || entry.token.cancelled(); }
    std::vector<int> waitingPriorities(bool ignoreManualPriority) const;
    int getMaxPriority(bool ignoreManualPriority) const; // One above that of every waiting flow.
    int getMinPriority(bool ignoreManualPriority) const; // One below that of every waiting flow.
    Task<PlanedActionResult> planActionAsync(Own<PlanedAction> entry);
    Task<> doPlanedAction();
    Task<> perform(Own<PlanedAction> entry);

    std::vector<Own<PlanedAction>> planedActions;
    Own<PlanedAction> currentPlanedAction;
    bool planedActionLaunched = false;
    bool isClosed = false;
    Ref<ISubjectContext> context;
    Ref<RoutesLocker> parent;
};

}
