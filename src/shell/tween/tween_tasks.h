#pragma once

#include "engine/core/waits.h"
#include "shell/tween/tweenable.h"

namespace quarrytide {

// Tweens for flows that wait for them.
struct UTweenTaskExtensions {
    // True when the given step has finished, false when it was stopped. The rest of its chain goes on afterwards. It
    // never ends for a call step, or on an absent node.
    static Task<bool> runActionAsync(
        Ref<UTweenManager> tween, Ref<UTweenable> node, UTweenAction::Step action, int actionTag = 0);
    static Task<> runActionAndWait(
        Ref<UTweenManager> tween, Ref<UTweenable> node, UTweenAction::Step action, int actionTag = 0);

    // Plays a fresh step at each whole multiple of the interval (seconds) on the game's clock, so that all objects
    // with the same interval move in step.
    static Task<> repeatActionWithInterval(Ref<UTweenManager> tween, Ref<UTweenable> node, double interval,
        std::function<UTweenAction::Step()> action, CancellationToken cancellationToken);

    // The tween node on the component's object. One is added when it has none.
    static Ref<UTweenable> getTweenNode(const Component& script);
};

}
