#pragma once

#include "engine/core/waits.h"
#include "runtime/subjects/behavior_subject.h"

namespace quarrytide {

class SubjectLocker;

// One block request. It ends with the context it was taken for, or earlier by hand; copies are the same request, and
// dropping them ends nothing.
class SubjectLock {
public:
    SubjectLock() = default; // An empty lock, which holds nothing.
    explicit SubjectLock(Own<SubjectLocker> locker);
    explicit operator bool() const { return static_cast<bool>(locker); }

    void unlock() const; // Releases the lock 200 ms later.
    void unlock(double delayToUnblock) const; // The delay is in milliseconds.

private:
    Own<SubjectLocker> locker;
    std::shared_ptr<bool> isUnlocked;
};

class ISubjectLockable : public virtual Object {
public:
    virtual SubjectLock block(Ref<ISubjectContext> blockContext) = 0;
};

// Counts requests to block something, and lets flows wait until there are none. Waiting flows look every 200 ms.
class SubjectLocker final : public ISubjectLockable {
public:
    using Lock = SubjectLock;
    static constexpr int MILLISECONDS_DELAY = 200;

    explicit SubjectLocker(Ref<ISubjectContext> subjectContext); // When the context ends, everybody stops waiting.
    explicit SubjectLocker(Ref<SubjectLocker> parent); // A child locker also counts as blocked while its parent is.

    BehaviorSubject<bool> isRouteBlocked{false};
    int blockRequests = 0;

    bool isBlocked() const { return (parent && parent->isBlocked()) || blockRequests > 0; }
    Lock block(Ref<ISubjectContext> blockContext) override;
    void blockSubject() { ++blockRequests; }
    void unblockSubject(double delayToUnblock) { forget(waitDelayThenUnblock(delayToUnblock)); }
    Task<> waitDelayThenUnblock(double delayInMilliseconds);

    Task<bool> waitForUnblock(); // false when the context ended first

    // Runs the action once nothing blocks any more. An action that waits blocks others meanwhile.
    void planAction(std::function<void()> action) { forget(planActionAsync(std::move(action))); }
    void planAction(std::function<Task<>()> action, CancellationToken token)
    {
        forget(planActionAsync(std::move(action), std::move(token)));
    }
    Task<> planActionAsync(std::function<void()> action);
    Task<> planActionAsync(std::function<Task<>()> action, CancellationToken token);

private:
    Ref<ISubjectContext> context;
    Ref<SubjectLocker> parent;
};

}
