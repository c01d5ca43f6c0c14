/*
 * Keeps the list of live coroutine frames and wakes those that wait for a result. Each promise
 * links itself in when made and out when destroyed, so endRun() can destroy whatever is left.
 */
#include "engine/core/task.h"

#include "engine/core/log.h"

namespace quarrytide {

namespace {
std::function<void(std::exception_ptr)> failureHandler;
}

void Tasks::endRun()
{
    ending = true;
    while (newest) newest->handle.destroy();
    // Results that outlive the run keep the old number, so finishing them later resumes no
    // destroyed coroutine.
    ++run;
    failureHandler = nullptr;
    ending = false;
}

size_t Tasks::suspended()
{
    size_t count = 0;
    for (PromiseBase* promise = newest; promise; promise = promise->older) ++count;
    return count;
}

void Tasks::onFailure(std::function<void(std::exception_ptr)> handler)
{
    failureHandler = std::move(handler);
}

void Tasks::report(const std::exception_ptr& error)
{
    logException(error);
    if (failureHandler) failureHandler(error);
}

void TaskState::wait(std::coroutine_handle<> waiter)
{
    if (!firstWaiter)
        firstWaiter = waiter;
    else
        moreWaiters.push_back(waiter);
}

std::coroutine_handle<> TaskState::finish() noexcept
{
    finished = true;
    if (Tasks::ending || run != Tasks::run) return std::noop_coroutine();
    if (error && reportsFailure) Tasks::report(error);
    auto last = std::exchange(firstWaiter, {});
    if (!last) return std::noop_coroutine();
    // Each pass resumes the previous waiter and holds the next: of A, B and C, A and B run here
    // and C is returned.
    for (auto waiter : std::exchange(moreWaiters, {})) std::exchange(last, waiter).resume();
    return last;
}

void TaskState::reportFailure()
{
    if (!finished)
        reportsFailure = true;
    else if (error)
        Tasks::report(error);
}

PromiseBase::PromiseBase()
    : older(std::exchange(Tasks::newest, this))
{
    if (older) older->newer = this;
}

PromiseBase::~PromiseBase()
{
    (newer ? newer->older : Tasks::newest) = older;
    if (older) older->newer = newer;
}

}
