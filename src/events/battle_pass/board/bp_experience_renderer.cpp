#include "events/battle_pass/board/bp_experience_renderer.h"

#include "engine/core/random.h"
#include "engine/input/collider.h"
#include "shell/tween/tween_manager.h"
#include "world/board_view/basic_animation_assets.h"
#include "world/board_view/cell_content_widget.h"
#include "world/board_view/iso_2d_tile.h"
#include "world/iso/iso_transform.h"

#include <utility>

namespace quarrytide {

namespace {
constexpr Vector2 jiggleMax{0, 3};
}

BpExperienceRenderer::BpExperienceRenderer(Ref<IRenderingApi> api, Params params)
    : SpriteBasedItemRenderer(MergeOverlayType::None)
    , inputParams(std::move(params))
    , tween(api->tween())
{
    renderingApi = api;
    isoTransformWidget = api->placePrefab<CellContentWidget>(prefab(), ZDepth::FlyingDepth);
    isoTransformWidget->object()->setName("BpExperienceIsoNode");
    isoTransformWidget->iso2dTile->applyScale();
    itemWidget = api->placePrefab<BpExperienceWidget>(
        isoTransformWidget->contentNode->object(), inputParams.featureAsset.bpExperienceWidget);
    itemWidget->object()->setName("BpExperience");
}

Template BpExperienceRenderer::prefab() const
{
    return renderingApi->animationAssets().cellContentPrefab;
}

Vector3 BpExperienceRenderer::currentPosition() const
{
    return isoTransformWidget->isoTransform->Position();
}

void BpExperienceRenderer::setPosition(Vector3 position)
{
    if (!isoTransformWidget) return;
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
    const auto bob = Action::CallFunc([self = Ref(this)] {
        if (self) self->startIdleBob();
    });
    tween->runAction(isoTransformWidget->contentTweenNode, Action::ScaleTo(0.5f, 1)->then(bob));
}

void BpExperienceRenderer::startTokenLoop()
{
    using Action = UTweenAction;
    const auto image = itemWidget->imageNode;
    tween->stopAllActions(image);
    tween->runAction(image, Action::RepeatForever(Action::FadeToWidget(1, 0.5f)->then(Action::FadeToWidget(1, 1))));
    tween->runAction(image, Action::RepeatForever(Action::RotateTo(5, -360)->then(Action::RotateTo(0, 0))));
}

// Each piece draws its own pace, so that several don't bob in step.
void BpExperienceRenderer::startIdleBob()
{
    using Action = UTweenAction;
    if (!isoTransformWidget) return;
    const auto node = isoTransformWidget->contentTweenNode;
    const auto down = Action::MoveTo(Random::range(2.0f, 2.3f), jiggleMax * -1);
    const auto up = Action::MoveTo(Random::range(2.0f, 2.5f), jiggleMax);
    tween->stopAllActionsByField(node, Action::Field::Position);
    tween->runAction(node, Action::MoveTo(0.5f, jiggleMax)->then(Action::RepeatForever(down->then(up))));
}

void BpExperienceRenderer::playRemoveAnimation()
{
    using Action = UTweenAction;
    itemWidget->collider->setEnabled(false);
    const auto node = isoTransformWidget->contentTweenNode;
    const auto shrink = Action::Ease(Easing::EaseInBack(), Action::ScaleTo(0.3f, 0.1f));
    tween->stopAllActions(node);
    tween->runAction(node, shrink->then(Action::CallFunc([root = isoTransformWidget->object()] {
        if (root) root->destroy();
    })));
}

}
