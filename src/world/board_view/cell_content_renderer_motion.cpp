/*
 * Moves, scales and removes a cell's view through tweens on two nested nodes. Drags and flights
 * shift the isometric position of the outer tweenNode, which also takes the scaling, while the
 * jump of a produced item and the shake towards a merge move the inner node of widgetRoot, so both
 * kinds can run together. Drags, flights and scaleTo first stop the tween they replace.
 * destroyAnimated sets isLeaving, after which these are refused, and its own last steps start
 * their tweens directly.
 */
#include "world/board_view/cell_content_renderer.h"

#include "shell/tween/tween_tasks.h"
#include "world/board_view/cell_content_root_widget.h"
#include "world/board_view/cell_content_widget.h"
#include "world/board_view/simple_items_renderer.h"
#include "world/feedback/merge_vibrations.h"
#include "world/iso/iso_transform.h"

#include <algorithm>

namespace quarrytide {

// ---- Dragging -----------------------------------------------------------------------------------------------------

void CellContentRenderer::startItemDrag()
{
    liftInto(ZDepth::DraggingDepth);
    MergeVibrations::playVibration(MergeVibrationType::GrabItem);
}

void CellContentRenderer::setDragPosition(const DragCoordinates& coordinates)
{
    if (isLeaving) return;
    // The new move replaces the one before it, or two tweens would pull the view towards different
    // cells. Scaling is left running.
    stopMoving();
    tween->runAction(tweenNode, IsoTransform::MoveTo.createAction(TILE_MOVE_DURATION, coordinates.isoCellCoordinates));
}

void CellContentRenderer::setIsoPositionImmediately(const DragCoordinates& coordinates)
{
    widget->isoTransform->setPosition(coordinates.isoCellCoordinates);
}

void CellContentRenderer::stopMoving()
{
    UCustomActionExtensions::stopAllActionsByField(tween, tweenNode, IsoTransform::MoveTo);
}

void CellContentRenderer::stopScaling()
{
    tween->stopAllActionsByField(tweenNode, UTweenAction::Field::Scale);
}

// ---- Flights ------------------------------------------------------------------------------------------------------

float CellContentRenderer::showFlyAnimationSegment(const DragCoordinates& target, const Curve* easing,
    float speedMultiplier, std::function<void()> onDone, float fixedDuration)
{
    // The time is distance over speed, but at least MIN_FLY_DURATION. A fixedDuration of 0 or more
    // is taken as it is, without that minimum.
    const float distance = (target.isoCellCoordinates - widget->isoTransform->Position()).length();
    const float duration = fixedDuration >= 0
        ? fixedDuration
        : std::max(distance / (speedMultiplier * IDLE_FLYING_SPEED), MIN_FLY_DURATION);
    // A leaving view does not fly and onDone is not called, yet the caller still gets the
    // duration.
    if (!isLeaving) fly(target, easing, duration, std::move(onDone));
    return duration;
}

void CellContentRenderer::fly(
    const DragCoordinates& target, const Curve* easing, float duration, std::function<void()> onDone)
{
    setSize(RenderSelfMode::None);
    stopMoving();
    stopScaling();
    tween->runAction(tweenNode, UTweenAction::ScaleTo(SCALE_ON_DRAG_DURATION, baseScale()));

    const auto flight =
        UTweenAction::Ease(easing, IsoTransform::MoveTo.createAction(duration, target.isoCellCoordinates));
    flight->then(UTweenAction::CallFunc([this, point = target.dragPoint, onDone = std::move(onDone)] {
        setDepth(ZDepth::ItemsNormal, point);
        if (onDone) onDone();
    }));
    tween->runAction(tweenNode, flight);
}

void CellContentRenderer::flyAndAttach(const DragCoordinates& target)
{
    constexpr float speedMultiplier = 12.5f;
    // Name and cell change before the flight starts, so the view counts as standing on the target
    // while still in the air.
    widget->setContentName(target.dragPoint);
    cellCoordinates = target.dragPoint;
    updateItemPointerCoordinates();
    showFlyAnimationSegment(target, Easing::Linear(), speedMultiplier);
}

Task<> CellContentRenderer::showProductionAnimation(
    DragCoordinates target, float speedMultiplier, std::vector<MergeItemAnimationType> animationOnEnd)
{
    constexpr Vector2 topOfJump{0, 200};
    constexpr float trailLingers = 2, headStart = 0.8f;

    _isFlying = true;
    const float duration = showFlyAnimationSegment(target, Easing::EaseOut(), speedMultiplier);
    if (activeCellItemOverlay) activeCellItemOverlay->activateItemTrail(duration + trailLingers);
    liftInto(ZDepth::FlyingDepth);
    // The inner root jumps for as long as the outer node flies and ends at its own origin, so the
    // item lands on the cell.
    co_await UTweenTaskExtensions::runActionAsync(
        widgetRoot->tween, widgetRoot->tweenNode, UTweenAction::MoveToBezier(duration, topOfJump, {}));
    _isFlying = false;
    if (!exists()) co_return;

    for (const MergeItemAnimationType type : animationOnEnd) {
        const bool isWhirl = type == MergeItemAnimationType::JustProducedWhirl;
        // A flight of 1.5 seconds gives a whirl a delay of 1.5 and the other types 0.7. Flights
        // under 0.8 give those others 0.
        activeCellItemPlayAnimation(type, isWhirl ? duration : std::max(duration - headStart, 0.0f));
    }
}

// ---- Popping in and out -------------------------------------------------------------------------------------------

void CellContentRenderer::showAppearAnimation(MergePoint point, bool delayedAppear)
{
    if (delayedAppear) showAppearAnimation(point, DESTROY_DURATION); // The merged items arrive meanwhile.
}

void CellContentRenderer::showAppearAnimation(MergePoint, float delay)
{
    if (isLeaving) return;
    if (const auto picture = as<SimpleItemsRenderer>(activeCellItemOverlay); picture && picture->isShown())
        picture->itemWidget->paintSoon();
    // At scale zero nothing shows until the delay ends. The view may be destroyed in the meantime,
    // hence the check of the reference.
    tweenNode->setScale({});
    tween->delayTime(delay, [view = Ref(this)] {
        if (view) view->scaleTo(baseScale(), APPEAR_DURATION, Easing::EaseOutBack());
    });
}

void CellContentRenderer::showHideAnimation()
{
    scaleTo(0, DESTROY_DURATION, Easing::EaseInBack());
}

void CellContentRenderer::showSelectedAnimation()
{
    constexpr float pressed = 0.8f, bounceDuration = 0.8f;
    // Tested before scaleTo does it, or a leaving view would still jump to the pressed scale. With
    // a baseScale of 1.5 the view drops to 1.2 at once and springs back in 0.8 seconds.
    if (isLeaving) return;
    tweenNode->setScale(Vector2{pressed, pressed} * baseScale());
    scaleTo(baseScale(), bounceDuration, Easing::EaseElasticOut());
}

void CellContentRenderer::scaleTo(float scale, float duration, const Curve* easing)
{
    if (isLeaving) return;
    stopScaling();
    tween->runAction(tweenNode, UTweenAction::Ease(easing, UTweenAction::ScaleTo(duration, scale)));
}

// ---- The shake towards a merge ------------------------------------------------------------------------------------

void CellContentRenderer::showMergeDirection(
    Ref<CellContentRenderer> moveToContent, MergePoint to, Ref<CellContentRenderer> mergeInitiatorCellContent)
{
    // A repeated call for the cell already being shown returns, so the running shake is not
    // started over.
    if (mergeDirectionLastPosition == to || !moveToContent || !mergeInitiatorCellContent) return;
    widgetRoot->tween->stopAllActionsByField(widgetRoot->tweenNode, UTweenAction::Field::Position);
    mergeInitiatorRenderer = mergeInitiatorCellContent;
    mergeDirectionLastPosition = to;

    const auto shake = UTweenAction::MoveTo(MERGE_SHOW_DIRECTION_DURATION, leanTowards(*moveToContent));
    shake->then(UTweenAction::MoveTo(MERGE_SHOW_DIRECTION_DURATION, {}));
    shake->then(UTweenAction::CallFunc([this, moveToContent, to] { onShakeEnded(moveToContent, to); }));
    widgetRoot->tween->runAction(widgetRoot->tweenNode, shake);
}

// Near items lean further than distant ones.
Vector2 CellContentRenderer::leanTowards(const CellContentRenderer& other) const
{
    // The lean is MERGE_SHOW_DIRECTION_OFFSET times 1 / distance + 0.25: 1.25 times at distance 1,
    // 0.5 at distance 4, and close to 0.25 far away. Views at the same spot have no direction and
    // do not lean.
    const Vector2 way = other.widgetRoot->object()->worldPosition() - widgetRoot->object()->worldPosition();
    const float distance = way.length();
    if (distance * distance < 1e-10f) return {};
    return way / distance * (1 / distance + 0.25f) * MERGE_SHOW_DIRECTION_OFFSET;
}

void CellContentRenderer::onShakeEnded(Ref<CellContentRenderer> moveToContent, MergePoint to)
{
    // Both fields are cleared before the next shake, or showMergeDirection would recognise its own
    // last cell and return. The shake repeats while the initiator still stands over that cell.
    const auto initiator = std::exchange(mergeInitiatorRenderer, nullptr);
    mergeDirectionLastPosition.reset();
    if (moveToContent && initiator && initiator->currentPositionPoint() == to)
        showMergeDirection(moveToContent, to, initiator);
    else
        deselectTile();
}

// ---- Destruction --------------------------------------------------------------------------------------------------

void CellContentRenderer::destroyAnimated(Vector2 destroyPoint, bool overUi, std::optional<DragCoordinates> flyTo)
{
    // Set first, so drags and scaleTo are refused from here on. fly does not look at the flag and
    // can still carry the view to flyTo, where showFlyAnimationSegment would refuse.
    isLeaving = true;
    context->unsubscribeAll();
    setDepth(overUi ? ZDepth::DraggingDepth : ZDepth::PreDestroy, MergePoint(destroyPoint));
    if (flyTo)
        fly(*flyTo, Easing::Linear(), DESTROY_DURATION, [this] { shrinkAndRemove(); });
    else
        shrinkAndRemove();
}

void CellContentRenderer::playOpenedChestAnimation(Vector2 destroyPoint)
{
    setDepth(ZDepth::PreDestroy, MergePoint(destroyPoint));
    stopScaling();
    tween->stopAllActionsByField(tweenNode, UTweenAction::Field::Position);
    // The removal goes through a tween delay of 0 instead of a direct call, so the reference is
    // checked again when it runs.
    tween->delayTime(0, [view = Ref(this), destroyPoint] {
        if (view) view->destroyAnimated(destroyPoint, false);
    });
}

void CellContentRenderer::shrinkAndRemove()
{
    stopScaling();
    tween->stopAllActionsByField(tweenNode, UTweenAction::Field::Position);
    // scaleTo would refuse because isLeaving is set by now, so the shrink is run directly. destroy
    // must stay last in the chain, since it ends the view.
    const auto shrink = UTweenAction::Ease(Easing::EaseInBack(), UTweenAction::ScaleTo(DESTROY_DURATION, 0));
    tween->runAction(tweenNode, shrink->then(UTweenAction::CallFunc([this] { destroy(); })));
}

}
