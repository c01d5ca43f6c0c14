#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

class ChildSubjectContext;
class UTweenable;
class UTweenManager;

// Turns an hourglass over again and again. All hourglasses with the same timing turn together.
class AnimatedTimerIcon : public Component {
public:
    Ref<UTweenable> node;
    Ref<UTweenManager> manager;
    Ref<ChildSubjectContext> context; // Its end stops the turning.
    float delay = 2.5f, rotationDuration = 0.5f; // In seconds.

    float animationDuration() const { return rotationDuration + delay; }
    void launchAnimation(); // Only the first call does anything.

private:
    bool isAnimationStarted = false;
};

}
