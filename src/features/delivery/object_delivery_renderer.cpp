#include "features/delivery/object_delivery_renderer.h"

#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "engine/core/random.h"
#include "engine/input/collider.h"
#include "features/records/objects_delivery.h"
#include "shell/tween/tween_manager.h"
#include "tutorials/widgets/tutorial_arrow.h"
#include "tutorials/widgets/tutorial_prefabs.h"
#include "world/board_view/basic_animation_assets.h"
#include "world/board_view/cell_content_widget.h"
#include "world/board_view/iso_2d_tile.h"
#include "world/composition/world_icon_storage.h"
#include "world/iso/iso_transform.h"

namespace quarrytide {

namespace {

constexpr Vector2 jiggleMax{0, 3};
constexpr int touchedParcelDepth = 100, parcelArrowDepth = 150, draggedParcelDepth = 1000;

}

ObjectDeliveryRenderer::ObjectDeliveryRenderer(
    Ref<IRenderingApi> api, Ref<SceneObject> parent, Ref<ISubjectContext> boardContext, const ObjectDeliveryInfo& info)
    : SpriteBasedItemRenderer(MergeOverlayType::None)
    , objectDelivery(ObjectDeliveryInfo::copyOf(info))
    , context(make<ManualSubjectContext>())
    , creationTime(BackendTime::Now())
    , tween(api->tween())
{
    renderingApi = api;
    boardContext->registerSubscription([own = Ref<ISubjectContext>(context)] {
        if (own) own->unsubscribeAll();
    });

    isoTransformWidget = api->placePrefab<CellContentWidget>(parent, prefab());
    isoTransformWidget->object()->setName("ObjectDeliveryIsoNode");
    isoTransformWidget->iso2dTile->applyScale();
    itemWidget = api->placePrefab<ObjectDeliveryWidget>(
        isoTransformWidget->contentNode->object(), api->animationAssets().objectDeliveryPrefab);
    itemWidget->object()->setName("ObjectDelivery");
}

void ObjectDeliveryRenderer::made()
{
    itemWidget->associatedRenderer = this;
    reInitObjectDelivery();
}

Template ObjectDeliveryRenderer::prefab() const
{
    return renderingApi->animationAssets().cellContentPrefab;
}

void ObjectDeliveryRenderer::reInitObjectDelivery()
{
    itemWidget->init(*renderingApi, objectDelivery);
}

// ---- Motion -------------------------------------------------------------------------------------------------------

Vector3 ObjectDeliveryRenderer::currentPosition() const
{
    return isoTransformWidget->isoTransform->Position();
}

void ObjectDeliveryRenderer::setPosition(Vector3 position)
{
    isoTransformWidget->isoTransform->setPosition(position);
    itemWidget->setDepth(draggedParcelDepth);
}

// Each parcel draws its own pace, so that several don't bob in step.
void ObjectDeliveryRenderer::startDragJiggle()
{
    using Action = UTweenAction;
    const auto node = isoTransformWidget->contentTweenNode;
    const auto down = Action::MoveTo(Random::range(2.0f, 2.3f), jiggleMax * -1);
    const auto up = Action::MoveTo(Random::range(2.0f, 2.5f), jiggleMax);
    tween->stopAllActionsByField(node, Action::Field::Position);
    tween->runAction(node, Action::MoveTo(0.5f, jiggleMax)->then(Action::RepeatForever(down->then(up))));
}

void ObjectDeliveryRenderer::stopSelfMovement()
{
    tween->stopAllActionsByField(isoTransformWidget->tweenNode, IsoTransform::SinusoidalMoveTo().field());
    itemWidget->setDepth(touchedParcelDepth);
    startDragJiggle();
}

void ObjectDeliveryRenderer::destroyBonus()
{
    using Action = UTweenAction;
    context->unsubscribeAll();
    itemWidget->collider->setEnabled(false);
    const auto shrink = Action::Ease(Easing::EaseInBack(), Action::ScaleTo(0.3f, 0.1f));
    tween->stopAllActions(itemWidget->tweenNode);
    tween->runAction(itemWidget->tweenNode, shrink->then(Action::CallFunc([root = isoTransformWidget->object()] {
        if (root) root->destroy();
    })));
}

// ---- The hint arrow -----------------------------------------------------------------------------------------------

void ObjectDeliveryRenderer::createHintArrow(
    Ref<ISubjectContext> arrowContext, const WorldIconStorage& worldIconStorage, Ref<MergeGameRunner> runner)
{
    if (!itemWidget || arrowObject) return;
    arrowObject = worldIconStorage.tutorialPrefabs->uiTutorialArrow.instantiate<TutorialArrow>(itemWidget->object());
    arrowObject->object()->setLocalPosition({0, 100});
    arrowObject->setAngle(0);
    arrowObject->setSize(145);
    arrowObject->setDepth(parcelArrowDepth);
    if (runner) runner->mergeMechanics->addOtherActiveArrow(arrowContext, arrowObject);
}

// The board holds its own idle hint back as long as it knows of an arrow, so it has to forget this one.
void ObjectDeliveryRenderer::resetArrow()
{
    creationTime = BackendTime::Now();
    context->unsubscribeAll();
    if (arrowObject) arrowObject->object()->destroy();
}

}
