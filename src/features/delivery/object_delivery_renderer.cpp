/*
 * Puts one parcel on the board, moves it, lets it bob and hangs the idle arrow on it. The widget
 * draws the parcel, while this class decides its position, its depth and its end. The parcel's
 * context has to end whenever the arrow does, so it is closed on a reset, on removal and together
 * with the board's context.
 */
#include "features/delivery/object_delivery_renderer.h"

#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "engine/input/collider.h"
#include "features/records/objects_delivery.h"
#include "shell/tween/tween_manager.h"
#include "tutorials/widgets/tutorial_arrow.h"
#include "tutorials/widgets/tutorial_prefabs.h"
#include "world/board_view/basic_animation_assets.h"
#include "world/board_view/cell_content_widget.h"
#include "world/composition/world_icon_storage.h"
#include "world/iso/iso_transform.h"

namespace quarrytide {

namespace {

// The widget adds 1 to 4 for its layers. A touched parcel thus takes 101 to 104, below the arrow's
// 150, and a dragged one 1001 to 1004.
constexpr int touchedParcelDepth = 100, parcelArrowDepth = 150, draggedParcelDepth = 1000;

}

ObjectDeliveryRenderer::ObjectDeliveryRenderer(
    Ref<IRenderingApi> api, Ref<SceneObject> parent, Ref<ISubjectContext> boardContext, const ObjectDeliveryInfo& info)
    : FloatingRenderer(api, parent, api->animationAssets().objectDeliveryPrefab)
    , objectDelivery(ObjectDeliveryInfo::copyOf(info))
    , context(make<ManualSubjectContext>())
    , creationTime(BackendTime::Now())
{
    // The parcel may be gone before the board's context ends, so the reference is checked first.
    boardContext->registerSubscription([own = Ref<ISubjectContext>(context)] {
        if (own) own->unsubscribeAll();
    });
}

void ObjectDeliveryRenderer::made()
{
    // The widget needs its renderer to create a draggable node, so the link is set before the
    // parcel is shown.
    itemWidget->associatedRenderer = this;
    reInitObjectDelivery();
}

void ObjectDeliveryRenderer::reInitObjectDelivery()
{
    itemWidget->init(*renderingApi, objectDelivery);
}

// ---- Motion -------------------------------------------------------------------------------------------------------

void ObjectDeliveryRenderer::setPosition(Vector3 position)
{
    isoTransformWidget->isoTransform->setPosition(position);
    // The parcel stays raised until the next change of drag state, when stopSelfMovement() lowers
    // it.
    itemWidget->setDepth(draggedParcelDepth);
}

void ObjectDeliveryRenderer::stopSelfMovement()
{
    // Only the flight is stopped. If it ran on, it would keep overwriting the position that the
    // drag sets.
    tween->stopAllActionsByField(isoTransformWidget->tweenNode, IsoTransform::SinusoidalMoveTo().field());
    itemWidget->setDepth(touchedParcelDepth);
    startDragJiggle();
}

void ObjectDeliveryRenderer::destroyBonus()
{
    context->unsubscribeAll();
    // The parcel is still visible while it shrinks. With its collider off, another tap can't reach
    // it.
    itemWidget->collider->setEnabled(false);
    shrinkAway(itemWidget->tweenNode);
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
