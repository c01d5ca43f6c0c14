/*
 * Turns the end of a step into something a coroutine can wait for, and builds a repeating
 * animation on top of that. The result comes from the step's onEnd signal.
 */
#include "shell/tween/tween_tasks.h"

#include "engine/core/clock.h"

#include <cmath>

namespace quarrytide {

Task<bool> UTweenTaskExtensions::runActionAsync(
    Ref<UTweenManager> tween, Ref<UTweenable> node, UTweenAction::Step action, int actionTag)
{
    const Completion<bool> ended;
    // The listener is added before the step starts, so that no end is missed.
    action->onEnd.AddUnownedListener([ended](bool success) { ended.set(success); });
    tween->runAction(node, action, actionTag);
    return ended.task();
}

// Returns alike after a finished and a stopped step, since the result is dropped.
Task<> UTweenTaskExtensions::runActionAndWait(
    Ref<UTweenManager> tween, Ref<UTweenable> node, UTweenAction::Step action, int actionTag)
{
    co_await runActionAsync(tween, node, action, actionTag);
}

Task<> UTweenTaskExtensions::repeatActionWithInterval(Ref<UTweenManager> tween, Ref<UTweenable> node, double interval,
    std::function<UTweenAction::Step()> action, CancellationToken cancellationToken)
{
    UTweenAction::Step lastStep;
    while (true) {
        // With an interval of 5 at 12.3 seconds, 2.7 remain, so it waits 2700 ms. Exactly on a
        // beat it waits a whole interval. A step that outlasts the interval skips the beats it
        // covers.
        const double toNextBeat = interval - std::fmod(Clock::gameSeconds(), interval);
        if (!co_await delay(std::nearbyint(toNextBeat * 1000), cancellationToken)) co_return;
        // Both may have been destroyed during the wait.
        if (!node || !tween) co_return;
        lastStep = action();
        // A stopped step ends the repetition for good. The token is only consulted by the wait
        // above, so a step under way isn't cut short by it.
        if (!co_await runActionAsync(tween, node, lastStep)) co_return;
    }
}

Ref<UTweenable> UTweenTaskExtensions::getTweenNode(const Component& script)
{
    return script.object()->getOrAddComponent<UTweenable>();
}

}
