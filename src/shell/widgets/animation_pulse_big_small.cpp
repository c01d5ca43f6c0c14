/*
 * Drives the pulse as an endless pair of scale steps, with runner and tween node on the pulsing
 * object itself, added when first needed. Starting always clears the old pulse first, so there is
 * one at a time.
 */
#include "shell/widgets/animation_pulse_big_small.h"

#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"

namespace quarrytide {

Ref<UTweenManager> AnimationPulseBigSmall::tween() const
{
    return object()->getOrAddComponent<UTweenManager>();
}

Ref<UTweenable> AnimationPulseBigSmall::node() const
{
    return object()->getOrAddComponent<UTweenable>();
}

// Only steps on the Scale field end; others on this node go on.
void AnimationPulseBigSmall::stopScaling() const
{
    tween()->stopAllActionsByField(node(), UTweenAction::Field::Scale);
}

void AnimationPulseBigSmall::start()
{
    if (!isStopped) startAnimation();
}

void AnimationPulseBigSmall::startAnimation()
{
    isStopped = false;
    stopScaling();
    // Up and down take 0.9 seconds each, 1.8 for a pulse. maxScale is fixed into the step here, so
    // a later change needs a restart.
    const auto pulse = UTweenAction::ScaleTo(HALF_PERIOD, maxScale)->then(UTweenAction::ScaleTo(HALF_PERIOD, 1));
    tween()->runAction(node(), UTweenAction::RepeatForever(pulse));
}

void AnimationPulseBigSmall::stopAnimation()
{
    isStopped = true;
    stopScaling();
    // The stopped step leaves the scale wherever it was, for instance at 1.03.
    node()->setScale({1, 1});
}

// This also revives a pulse that was stopped.
void AnimationPulseBigSmall::setMaxScale(float scale)
{
    maxScale = scale;
    startAnimation();
}

}
