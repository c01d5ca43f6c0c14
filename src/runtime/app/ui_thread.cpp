/*
 * Carries callbacks from any thread to the thread that called init(). switchToUiThread() appends
 * under the lock and raises a flag. The ticker's frame signal reads that flag without the lock
 * and, when it is set, starts a routine that takes the whole queue one step later and runs one
 * callback a step.
 */
#include "runtime/app/ui_thread.h"

#include "engine/core/per_run.h"
#include "engine/scene/scene_tree.h"
#include "runtime/app/each_second.h"

#include <atomic>
#include <mutex>

namespace quarrytide {

namespace {
std::mutex queueLock;
std::vector<std::function<void()>>& actionQueued = *new std::vector<std::function<void()>>;
std::atomic<bool> hasActionInQueue = false;
std::atomic<int> uiThreadId = 0;

std::vector<std::function<void()>> takeQueue()
{
    const std::scoped_lock lock(queueLock);
    // Cleared under the same lock as the swap, so a callback queued afterwards raises it again and
    // isn't missed.
    hasActionInQueue = false;
    return std::exchange(actionQueued, {});
}

struct Drain {
    Ref<EachSecond> executor;
    ~Drain() { takeQueue(); } // the next run starts without old callbacks
};
PerRun<Drain> drain;
}

void UIThread::switchToUiThread(std::function<void()> callback)
{
    const std::scoped_lock lock(queueLock);
    actionQueued.push_back(std::move(callback));
    hasActionInQueue = true;
}

int UIThread::getThreadId()
{
    static std::atomic<int> last = 0;
    // A thread gets its number at its first call. Numbers begin at 1, so the initial 0 in
    // uiThreadId matches no thread before init().
    thread_local const int id = ++last;
    return id;
}

bool UIThread::isUiThread()
{
    return getThreadId() == uiThreadId;
}

void UIThread::init(Ref<EachSecond> newExecutor)
{
    uiThreadId = getThreadId();
    drain->executor = newExecutor;
    newExecutor->signalEachFrame.AddListener(&UIThread::processActionsInQueue);
}

void UIThread::processActionsInQueue()
{
    if (!hasActionInQueue) return;
    if (drain->executor)
        drain->executor->object()->startRoutine(processAsyncTasksInQueue());
    else
        logException("[UIThread] Executor missing");
}

Routine UIThread::processAsyncTasksInQueue()
{
    co_yield nextStep;
    // A routine that finds the queue already taken by another one simply ends.
    for (const auto& action : takeQueue()) {
        guarded(action);
        co_yield nextStep;
    }
}

}
