/*
 * Shows one flying object and moves it with tweens. The flight runs on tweenNode and the jiggle of
 * a stopped object on contentTweenNode, so each can be ended without the other.
 * launchFlyingAnimation stores the arrival handler, stopSelfMovement halts the object, and
 * resumeSelfMovement starts a new flight from the present place with the same handler. After
 * destroyBonus itemWidget is null, which makes stopping and resuming do nothing.
 */
#include "features/fly_bonus/fly_bonus_renderer.h"

#include "engine/input/collider.h"
#include "features/fly_bonus/fly_bonus_base.h"
#include "shell/scenes/game_scene.h"
#include "shell/tween/tween_manager.h"
#include "world/board_view/basic_animation_assets.h"
#include "world/board_view/cell_content_widget.h"
#include "world/iso/iso_transform.h"

#include <cmath>

namespace quarrytide {

namespace {
constexpr Vector2 jiggleMax{3, 3};
constexpr int stoppedBonusDepth = 100;
// Marks the whole chain of wait, flight and arrival, so that it can be cancelled while it still
// waits.
constexpr int waitForFlightTag = 1;
}

FlyBonusRenderer::FlyBonusRenderer(Ref<IRenderingApi> api, FlyBonusType type, FlySaleType saleType,
    const std::string& tableId, Ref<SceneObject> parent, Ref<ISubjectContext> context)
    : FloatingRenderer(api, parent, api->animationAssets().flyBonusPrefab)
    , flyBonusType(type)
    , flySaleType(saleType)
    , context(context)
    , tableId(tableId)
{
}

FlyBonusRenderer::FlyBonusRenderer(
    Ref<IRenderingApi> api, Ref<SceneObject> parent, const std::string& tableId, const ExtraObjectInfo& info)
    : FlyBonusRenderer(api, info.flyBonusType, FlySaleType::None, tableId, parent, nullptr)
{
    // Filled only after the other constructor has run, which is why the widget is set up in made()
    // and not there.
    extraObject = info;
}

void FlyBonusRenderer::made()
{
    itemWidget->associatedRenderer = this;
    initWidget();
}

void FlyBonusRenderer::initWidget()
{
    switch (flyBonusType) {
    case FlyBonusType::FlyBonus:
    case FlyBonusType::FlyRvBonus:
        itemWidget->object()->setName(flyBonusType == FlyBonusType::FlyBonus ? "FlyBonus" : "FlyRvBonus");
        return itemWidget->init(flyBonusType, *renderingApi);
    case FlyBonusType::ExtraObject:
        itemWidget->object()->setName("FlyExtraObject");
        return itemWidget->init(flyBonusType, *renderingApi, extraObject.value_or(ExtraObjectInfo()));
    case FlyBonusType::FlySale:
        // Other kinds of sale leave the widget as the prefab made it.
        if (flySaleType != FlySaleType::SuperEnergy) return;
        itemWidget->object()->setName("SuperEnergy");
        return itemWidget->init(flyBonusType, flySaleType, tableId, *renderingApi);
    case FlyBonusType::ObjectDelivery:
        return;
    }
}

void FlyBonusRenderer::setPosition(Vector3 position)
{
    isoTransformWidget->isoTransform->setPosition(position);
}

void FlyBonusRenderer::noteTap()
{
    // Needs an object made with an ExtraObjectInfo. A world position of {12, 6, -3} is kept as the
    // board point {12, -3, 0}.
    extraObject->fromPosition = {currentPosition().x, currentPosition().z, 0};
}

void FlyBonusRenderer::setItemOffset(float y)
{
    itemWidget->setItemSpriteOffset(y);
}

// ---- Motion -------------------------------------------------------------------------------------------------------

void FlyBonusRenderer::launchFlyingAnimation(int delay, Vector3 target, float speedMultiplier, EdgeHandler handler)
{
    // Stored before the check for a block, so that an object launched during one still has its
    // handler when it is resumed.
    onReachedMapEdge = std::move(handler);
    if (GameScene::activeScene()->lockerRoutes->isBlockedPlanedList()) return;

    // The time follows from the straight distance, so the speed doesn't depend on where a flight
    // starts. From z 90 to z -60 it is 150 / BASE_FLYING_SPEED, and a multiplier of 2 halves that.
    const float duration = (target - currentPosition()).length() / (speedMultiplier * BASE_FLYING_SPEED);
    const auto flight = IsoTransform::SinusoidalMoveTo().createAction(duration, target, WIGGLE_FREQUENCY, WIGGLE_AXIS);
    const auto arrival = UTweenAction::CallFunc([self = Ref(this)] {
        if (self && self->onReachedMapEdge) self->onReachedMapEdge(self);
    });
    if (delay == 0) stopFlight(); // A new object waits before its flight, and may sink to its place meanwhile.
    tween->runAction(isoTransformWidget->tweenNode,
        UTweenAction::DelayTime(static_cast<float>(delay))->then(flight)->then(arrival), waitForFlightTag);
}

// Plain moves share their field with the wavy ones, so this ends the sinking after a spawn as well.
void FlyBonusRenderer::stopFlight()
{
    // The tag catches a flight that is still waiting, when no move is running that the field could
    // find.
    tween->stopAllActionsByTag(isoTransformWidget->tweenNode, waitForFlightTag);
    tween->stopAllActionsByField(isoTransformWidget->tweenNode, IsoTransform::SinusoidalMoveTo().field());
}

void FlyBonusRenderer::launchExtraObjectSpawnAnimation(float delay)
{
    stopFlight();
    // The present position is where the object ends up. At a height of 6 it jumps to 11 and sinks
    // back to 6 in 0.75 seconds.
    const Vector3 place = currentPosition();
    setPosition(place + Vector3{0, 5, 0});
    tween->runAction(isoTransformWidget->tweenNode,
        UTweenAction::DelayTime(delay)->then(IsoTransform::MoveTo.createAction(0.75f, place)));
}

void FlyBonusRenderer::stopSelfMovement()
{
    if (!itemWidget) return;
    stopFlight();
    itemWidget->setDepth(stoppedBonusDepth);
    startDragJiggle();
}

void FlyBonusRenderer::resumeSelfMovement()
{
    if (!itemWidget) return;
    if (flyBonusType == FlyBonusType::ObjectDelivery) return startDragJiggle();

    const Vector3 here = currentPosition();
    // Truncation goes towards zero: 12.7 becomes 12 and -3.6 becomes -3.
    setDepth(ZDepth::FlyingDepth, {std::trunc(here.x), std::trunc(here.z)});
    tween->stopAllActionsByField(isoTransformWidget->contentTweenNode, UTweenAction::Field::Position);
    // Keeps x and height, so an object dropped at {20, 6, 10} flies straight on to {20, 6, -60}
    // and doesn't swing back to its old line. If routes are blocked, it stays where it is until
    // the next resume.
    launchFlyingAnimation(0, {here.x, here.y, FlyBonusBase::targetPos.z}, 1, onReachedMapEdge);
}

void FlyBonusRenderer::startDragJiggle()
{
    using Action = UTweenAction;
    const auto node = isoTransformWidget->contentTweenNode;
    const auto toAndFro = Action::MoveTo(1, jiggleMax * -1)->then(Action::MoveTo(1, jiggleMax));
    // The jiggle never ends by itself, and an object may be stopped several times in a row, so the
    // old one has to go first.
    tween->stopAllActionsByField(node, Action::Field::Position);
    // Half a second leads to {3, 3}, and then each second takes it to {-3, -3} or back.
    tween->runAction(node, Action::MoveTo(0.5f, jiggleMax)->then(Action::RepeatForever(toAndFro)));
}

void FlyBonusRenderer::destroyBonus()
{
    if (context) context->unsubscribeAll();
    // The field is cleared at once, so a second call ends at the check below and a touch in
    // progress sees that the object is gone.
    const auto widget = std::exchange(itemWidget, nullptr);
    if (!widget) return;

    // Otherwise the arrival handler could still run for an object that has been taken away.
    stopFlight();
    // The widget stays visible while it shrinks, but must not catch touches any more.
    widget->collider->setEnabled(false);
    shrinkAway(widget->tweenNode);
}

}
