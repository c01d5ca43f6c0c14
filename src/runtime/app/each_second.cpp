/*
 * Drives time-based callbacks from one component that is created on demand. start() launches two
 * endless routines: one wakes for each second of game time, the other at each step, where it runs
 * the queued next-frame tasks before the frame signal. onNextFrame(), startRoutine() and
 * waitSeconds() go through Instance(), so the first such call may create the ticker.
 */
#include "runtime/app/each_second.h"

#include "engine/core/clock.h"
#include "engine/core/per_run.h"
#include "engine/scene/scene_tree.h"
#include "runtime/app/ui_thread.h"

namespace quarrytide {

namespace {
PerRun<Ref<EachSecond>> ticker;

Routine callAfter(double seconds, std::function<void()> callback)
{
    co_yield Routine::Seconds{seconds};
    callback();
}
}

EachSecond& EachSecond::Instance()
{
    if (!*ticker) {
        const auto object = SceneObject::create("[EachSecond]");
        *ticker = object->addComponent<EachSecond>();
        object->surviveSceneChanges();
    }
    return **ticker;
}

void EachSecond::onNextFrame(std::function<void()> callback)
{
    Instance().nextFrameTasks.push_back(std::move(callback));
}

RunningRoutine EachSecond::startRoutine(Routine routine)
{
    return Instance().object()->startRoutine(std::move(routine));
}

void EachSecond::waitSeconds(double afterSeconds, std::function<void()> callback)
{
    waitSecondsInObject(Instance().object(), afterSeconds, std::move(callback));
}

void EachSecond::waitSecondsInObject(const Ref<SceneObject>& obj, double afterSeconds, std::function<void()> callback)
{
    obj->startRoutine(callAfter(afterSeconds, std::move(callback)));
}

void EachSecond::start()
{
    object()->startRoutine(onEachSecond());
    object()->startRoutine(onEveryFrame());
    UIThread::init(this);
}

Routine EachSecond::onEachSecond()
{
    // The due time advances from the start and not from the wake-up, so late wake-ups don't add
    // up: begun at 10.0 and woken at 11.02, it waits 0.98 for 12.0.
    for (double next = Clock::gameSeconds() + 1;; ++next) {
        co_yield Routine::Seconds{next - Clock::gameSeconds()};
        signalEachSecond.Invoke();
        subjectEachSecond.emit();
    }
}

Routine EachSecond::onEveryFrame()
{
    while (true) {
        co_yield nextStep;
        processNextFrameTasks();
        signalEachFrame.Invoke();
    }
}

void EachSecond::processNextFrameTasks()
{
    // The list is emptied before the first task runs. A task that calls onNextFrame() thus adds to
    // the next step's list and doesn't change the vector being iterated.
    const auto thisFrameTasks = std::exchange(nextFrameTasks, {});
    for (const auto& task : thisFrameTasks) guarded(task);
}

}
