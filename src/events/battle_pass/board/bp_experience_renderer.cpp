/*
 * Places and animates the token of one piece of points. The glide runs on the tween node and the
 * growth on the content node, so both play at once over the same half second. The glow loops start
 * with the appearance.
 */
#include "events/battle_pass/board/bp_experience_renderer.h"

#include "engine/input/collider.h"
#include "shell/tween/tween_manager.h"
#include "world/board_view/cell_content_widget.h"
#include "world/iso/iso_transform.h"

#include <utility>

namespace quarrytide {

BpExperienceRenderer::BpExperienceRenderer(Ref<IRenderingApi> api, Params params)
    : FloatingRenderer(api, api->getPanel(ZDepth::FlyingDepth), params.featureAsset.bpExperienceWidget)
    , inputParams(std::move(params))
{
}

void BpExperienceRenderer::setPosition(Vector3 position)
{
    if (!isoTransformWidget) return;
    // A glide that is still running would overwrite the new position on its next step.
    UCustomActionExtensions::stopAllActionsByField(tween, isoTransformWidget->tweenNode, IsoTransform::MoveTo);
    isoTransformWidget->isoTransform->setPosition(position);
}

void BpExperienceRenderer::playAppearAnimation()
{
    using Action = UTweenAction;
    startTokenLoop();
    tween->runAction(
        isoTransformWidget->tweenNode, IsoTransform::MoveTo.createAction(0.5f, currentPosition() + Vector3{2, 0, 2}));
    isoTransformWidget->contentTweenNode->setScale({0, 0});
    // The piece may be gone before the growth ends, so the callback checks its reference first.
    const auto bob = Action::CallFunc([self = Ref(this)] {
        if (self) self->startBobbing();
    });
    tween->runAction(isoTransformWidget->contentTweenNode, Action::ScaleTo(0.5f, 1)->then(bob));
}

void BpExperienceRenderer::startTokenLoop()
{
    using Action = UTweenAction;
    const auto image = itemWidget->imageNode;
    tween->stopAllActions(image);
    tween->runAction(image, Action::RepeatForever(Action::FadeToWidget(1, 0.5f)->then(Action::FadeToWidget(1, 1))));
    // A turn of -360 degrees looks the same as 0, so the instant reset hides the seam between two
    // five-second laps.
    tween->runAction(image, Action::RepeatForever(Action::RotateTo(5, -360)->then(Action::RotateTo(0, 0))));
}

void BpExperienceRenderer::playRemoveAnimation()
{
    // Switched off first, so that a shrinking piece takes no further touches.
    itemWidget->collider->setEnabled(false);
    shrinkAway(isoTransformWidget->contentTweenNode);
}

}
