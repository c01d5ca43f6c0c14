/*
 * Counts block requests and lets tasks wait, by polling, until none is left. block() hands out a
 * lock tied to a context, while planActionAsync() with a task takes and gives back a request
 * itself. Both release through waitDelayThenUnblock(), which lowers the count once its delay is
 * over.
 */
#include "runtime/routes/subject_locker.h"

#include "runtime/subjects/subject_extensions.h"

namespace quarrytide {

SubjectLock::SubjectLock(Own<SubjectLocker> locker)
    : locker(std::move(locker))
    , isUnlocked(std::make_shared<bool>(false))
{
}

void SubjectLock::unlock() const
{
    unlock(SubjectLocker::MILLISECONDS_DELAY);
}

void SubjectLock::unlock(double delayToUnblock) const
{
    // Copies share the flag, so an unlock by hand and the one at the context's end lower the count
    // only once between them.
    if (locker && !std::exchange(*isUnlocked, true)) locker->unblockSubject(delayToUnblock);
}

SubjectLocker::SubjectLocker(Ref<ISubjectContext> subjectContext)
    : context(subjectContext)
{
}

SubjectLocker::SubjectLocker(Ref<SubjectLocker> parent)
    : context(parent->context)
    , parent(parent)
{
}

SubjectLock SubjectLocker::block(Ref<ISubjectContext> blockContext)
{
    const Lock lock(ownOf(*this));
    lifetime(blockContext).registerSubscription([lock] { lock.unlock(); });
    ++blockRequests;
    isRouteBlocked.setValue(true);
    return lock;
}

Task<> SubjectLocker::waitDelayThenUnblock(double delayInMilliseconds)
{
    co_await delay(delayInMilliseconds);
    // With two requests the first release leaves 1 and the locker stays blocked. The floor of 0
    // keeps a surplus release from cancelling out a later request.
    blockRequests = std::max(blockRequests - 1, 0);
    isRouteBlocked.setValue(blockRequests > 0);
}

Task<bool> SubjectLocker::waitForUnblock()
{
    const auto ended = SubjectExtensions::getCancellationToken(context);
    while (isBlocked()) {
        co_await delay(MILLISECONDS_DELAY);
        if (ended.cancelled()) co_return false;
    }
    co_return true;
}

Task<> SubjectLocker::planActionAsync(std::function<void()> action)
{
    if (co_await waitForUnblock()) action();
}

Task<> SubjectLocker::planActionAsync(std::function<Task<>()> action, CancellationToken token)
{
    if (!co_await waitForUnblock() || token.cancelled()) co_return;
    blockSubject();
    std::exception_ptr failure;
    try {
        co_await action();
    } catch (...) {
        failure = std::current_exception();
    }
    // Released before the rethrow, so that a failing action doesn't leave the locker blocked.
    unblockSubject(0);
    if (failure) std::rethrow_exception(failure);
}

}
