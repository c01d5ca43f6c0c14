/*
 * Builds the icon's jump from tween steps and repeats it without a timer: each round waits, plans
 * the next round and then jumps. runAnimation() starts this chain, and stopping the node's actions
 * ends it.
 */
#include "shop/sale_icons/sale_icon_animation.h"

#include "engine/core/random.h"

namespace quarrytide {

void SaleIconAnimation::runAnimation()
{
    // Without this, a second call would leave two chains running on the same node.
    manager->stopAllActions(node);
    initAnimation();
}

// The wait for the next jump begins together with this one.
void SaleIconAnimation::initAnimation()
{
    // The icon may be destroyed during the wait, so the reference is checked before it is used.
    const auto planNext = UTweenAction::CallFunc([self = Ref(this)] {
        if (self) self->initAnimation();
    });
    // The random wait is counted from jump to jump. With the layout's values a jump takes about
    // 1.8 seconds, so it is long over before the next wait of at least 20 seconds ends.
    manager->runAction(
        node, UTweenAction::DelayTime(Random::range(20.0f, 30.0f))->then(planNext)->then(animationSequence()));
}

UTweenAction::Step SaleIconAnimation::animationSequence() const
{
    return beforeJumpSquash()
        ->then(UTweenAction::MoveTo(jumpDuration, jumpPoint))
        ->then(UTweenAction::DelayTime(inAirDelay))
        ->then(UTweenAction::MoveTo(jumpDuration, startPoint))
        ->then(squashAction(squashScaleDuration, squashScaleIn))
        ->then(UTweenAction::DelayTime(inGroundDelay))
        ->then(wiggleTweenAction());
}

UTweenAction::Step SaleIconAnimation::beforeJumpSquash() const
{
    return squashAction(beforeJumpSquashDuration, beforeJumpSquashScale);
}

UTweenAction::Step SaleIconAnimation::squashAction(float halfDuration, Vector2 scale)
{
    // The easing covers only the way to the squashed scale. The way back ends at 1, whatever the
    // scale was before.
    return UTweenAction::Ease(Easing::EaseOut(), UTweenAction::ScaleTo(halfDuration, scale))
        ->then(UTweenAction::ScaleTo(halfDuration, 1));
}

UTweenAction::Step SaleIconAnimation::wiggleTweenAction() const
{
    UTweenActionList swings;
    // The angles go 8, -8, 8, -8, 8, -8 by default. The last turn back to 0 is half as far as a
    // full swing, so it gets half the time: 6 * 0.13 + 0.065 = 0.845 seconds in all.
    for (int swing = 0; swing < 6; ++swing)
        swings.Add(UTweenAction::RotateTo(wiggleDuration, swing % 2 == 0 ? rotateFactor : -rotateFactor));
    swings.Add(UTweenAction::RotateTo(wiggleDuration * 0.5f, 0));
    return swings.Head();
}

}
