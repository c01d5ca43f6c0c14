/*
 * Runs a task on a worker and returns its outcome through UIThread's queue, as an exception
 * pointer that is null on success. The waiting variant wraps the callback to set a flag, which its
 * routine polls at each step.
 */
#include "runtime/spare/separate_thread.h"

#include "engine/core/log.h"
#include "runtime/app/ui_thread.h"

namespace quarrytide {

namespace {
void performTask(const std::function<void()>& task, SeparateThread::Callback callback)
{
    std::exception_ptr failure;
    try {
        task();
    } catch (...) {
        // Kept as a pointer so that the failure can cross to the UI thread instead of leaving the
        // worker's call.
        failure = std::current_exception();
    }
    UIThread::switchToUiThread([callback = std::move(callback), failure] { callback(failure); });
}

struct SeparateJob final : Job {
    std::function<void()> task;
    SeparateThread::Callback callback;

    void work() override { performTask(task, std::move(callback)); }
    void finish() override { } // The outcome travels through UIThread's queue.
};
}

void SeparateThread::executeInSeparateThread(std::function<void()> task, Callback callback)
{
    auto job = std::make_unique<SeparateJob>();
    job->task = std::move(task);
    job->callback = std::move(callback);
    Workers::start(std::move(job));
}

Routine SeparateThread::executeInSeparateThreadAndWait(std::function<void()> task, Callback callback)
{
    // Shared with the callback, so it stays valid if the routine is dropped before the task ends.
    const auto finished = std::make_shared<bool>(false);
    // The flag is set before the callback runs, so the routine ends even if the callback throws.
    executeInSeparateThread(std::move(task), [finished, callback](std::exception_ptr failure) {
        *finished = true;
        callback(std::move(failure));
    });
    while (!*finished) co_yield nextStep;
}

void SeparateThread::logFailure(std::exception_ptr failure)
{
    if (failure) logException(failure);
}

}
