#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

class ISubjectContext;
class StateLayout;
class UTweenable;
class UTweenAction;
class UTweenManager;

enum class AnimatedIconState { None = 0, Ready = 1, Done = 2 };

// A sign on the HUD that asks for attention. It pulses in step with all others, and rays can turn behind it.
class AnimatedIcon : public Component {
public:
    // The usual sign on a button, below `parent` at this position: a red exclamation mark for Ready and a green tick
    // for Done. The rays turn around the parent's origin, behind the widgets of depth 0.
    static Ref<AnimatedIcon> addTo(Ref<SceneObject> parent, float x, float y);

    Ref<UTweenable> node; // It pulses.
    Ref<StateLayout> stateLayout; // It has a state for each AnimatedIconState.
    Ref<UTweenable> shineNode;

    void changeState(AnimatedIconState state);
    void runPulseAnimation(AnimatedIconState state);
    void disableAnimations(); // Ends the pulse and returns to the state None. The shine isn't affected.
    void startShineAnimation();
    void stopShineAnimation();
    void callForAttention(AnimatedIconState state); // Pulses and shines in this state; None ends both.
    static Own<UTweenAction> getPulseAction(float duration);

    void created() override { init(); }

private:
    void init(); // The operations call it too, because a hidden icon hasn't been created yet.

    Ref<UTweenManager> tween;
    Ref<ISubjectContext> context; // The lifetime of the pulse.
    Own<UTweenAction> shineAction;
    bool isAnimationStarted = false;
    AnimatedIconState currentState = AnimatedIconState::None;
};

}
