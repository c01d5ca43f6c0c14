/*
 * Holds the shared makers of custom steps and the few steps that need more than reading and
 * writing a value. The makers are const, so each createAction() has to build a new step instead of
 * changing the maker.
 */
#include "shell/tween/widget_tween.h"

namespace quarrytide {

const WidgetColorToAction WidgetTween::ColorTo;
const quarrytide::RotateAction WidgetTween::RotateAction;
const quarrytide::ProgressBarTo WidgetTween::ProgressBarTo;
const quarrytide::MoveToTransform WidgetTween::MoveToTransform;
const quarrytide::AudioVolumeAction WidgetTween::AudioVolumeAction;
const quarrytide::OrthographicSizeTo WidgetTween::OrthographicSizeTo;

UTweenAction::Step MoveToTransform::createAction(float duration, Ref<SceneObject> newTransform) const
{
    // A new object for each flight, since target and last position belong to one flight alone.
    auto action = std::make_shared<MoveToTransform>();
    action->targetTransform = newTransform;
    action->getTargetValue(); // it may be gone before the flight begins
    return UTweenAction::createCustomAction(duration, std::move(action));
}

// Asks the target anew at each call, which lets the flight follow it; once it is gone, the last
// position stands in.
Vector3 MoveToTransform::getTargetValue()
{
    if (targetTransform) lastTarget = targetTransform->worldPosition();
    return lastTarget;
}

// Goes to b first, so a is only reached at the end of the second leg. A duration of 0.5 makes a
// full round of one second.
UTweenAction::Step WidgetAnimations::createToggleColor(Color a, Color b, float duration)
{
    return UTweenAction::RepeatForever(
        WidgetTween::ColorTo.createAction(duration, b)->then(WidgetTween::ColorTo.createAction(duration, a)));
}

}
