/*
 * Starts an hourglass animation that repeats until the token of its context is cancelled.
 */
#include "world/pointers/animated_timer_icon.h"

#include "runtime/subjects/scene_context.h"
#include "runtime/subjects/subject_extensions.h"
#include "shell/tween/tween_tasks.h"

namespace quarrytide {

void AnimatedTimerIcon::launchAnimation()
{
    if (std::exchange(isAnimationStarted, true)) return;
    // Makes a new action for each round. By default 2.5 seconds of waiting and 0.5 of turning fill
    // the interval of 3 seconds exactly.
    const auto turnOver = [wait = delay, seconds = rotationDuration] {
        return UTweenAction::DelayTime(wait)->then(UTweenAction::RotateBy(seconds, 180));
    };
    forget(UTweenTaskExtensions::repeatActionWithInterval(
        manager, node, animationDuration(), turnOver, SubjectExtensions::getCancellationToken(context)));
}

}
