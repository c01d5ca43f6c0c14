/*
 * Runs two separate effects of a HUD sign: a repeated pulse on node and a slow turn of the rays on
 * shineNode. callForAttention() switches both together. The pulse is tied to the lifetime of
 * context, while the shine is one endless action, kept so that it can be stopped again.
 */
#include "world/feedback/animated_icon.h"

#include "runtime/subjects/scene_context.h"
#include "runtime/subjects/subject_extensions.h"
#include "shell/tween/tween_tasks.h"
#include "shell/widgets/state_layout.h"

namespace quarrytide {

namespace {
constexpr float ANIMATION_DURATION = 1.5f; // Seconds from the start of one pulse to the next.
constexpr float pulseDuration = 0.9f * ANIMATION_DURATION;
constexpr float secondsPerShineTurn = 15;
}

// shineAction is set last and marks that all three members exist, so a repeated call changes
// nothing.
void AnimatedIcon::init()
{
    if (shineAction) return;
    context = object()->getOrAddComponent<RootSubjectContext>();
    tween = object()->getOrAddComponent<UTweenManager>();
    shineAction = UTweenAction::RepeatForever(UTweenAction::RotateBy(secondsPerShineTurn, 360));
}

void AnimatedIcon::changeState(AnimatedIconState state)
{
    stateLayout->setState(state);
    currentState = state;
}

void AnimatedIcon::runPulseAnimation(AnimatedIconState state)
{
    if (isAnimationStarted && state == currentState) return;
    init();
    isAnimationStarted = true;
    changeState(state);

    forget(UTweenTaskExtensions::repeatActionWithInterval(
        tween, node, ANIMATION_DURATION, [] { return getPulseAction(pulseDuration); },
        SubjectExtensions::getCancellationToken(context)));
}

Own<UTweenAction> AnimatedIcon::getPulseAction(float duration)
{
    return UTweenAction::ScaleTo(0.45f * duration, 1.5f)
        ->then(UTweenAction::DelayTime(0.1f * duration))
        ->then(UTweenAction::ScaleTo(0.45f * duration, 1));
}

void AnimatedIcon::disableAnimations()
{
    if (currentState == AnimatedIconState::None) return;
    init();
    changeState(AnimatedIconState::None);
    // Ends the repetition before the pulse in progress. That pulse may leave the node at up to 1.5
    // times its size, hence the reset of the scale.
    context->unsubscribeAll();
    tween->stopAllActions(node);
    node->setScale({1, 1});
    isAnimationStarted = false;
}

void AnimatedIcon::startShineAnimation()
{
    init();
    shineNode->object()->setActive(true);
    // Stopped first, so that a repeated start doesn't run the same action twice.
    tween->stopAction(shineAction, shineNode);
    tween->runAction(shineNode, shineAction);
}

void AnimatedIcon::stopShineAnimation()
{
    init();
    shineNode->object()->setActive(false);
    tween->stopAction(shineAction, shineNode);
}

void AnimatedIcon::callForAttention(AnimatedIconState state)
{
    if (state == AnimatedIconState::None) {
        disableAnimations();
        stopShineAnimation();
    } else {
        runPulseAnimation(state);
        startShineAnimation();
    }
}

}
