/*
 * Ties an item's view to a cell and keeps its parts, subscriptions and depth in step with it.
 * Binding stores the content and the coordinates first, because the refresh and the idle
 * animations that follow depend on them. Cell events look the cell up anew through those
 * coordinates, so a handler gets what lies there when the event fires. Each change of depth goes
 * through setDepth, which informs the overlays, picks the panel and then settles what fog leaves
 * visible.
 */
#include "world/board_view/cell_content_renderer.h"

#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/merge_table.h"
#include "board/rules/merge_rules.h"
#include "board/view/i_cell_pointer.h"
#include "runtime/subjects/subject_extensions.h"
#include "shell/widgets/backward_timer.h"
#include "world/board_view/basic_animation_assets.h"
#include "world/board_view/cell_content_root_widget.h"
#include "world/board_view/cell_content_widget.h"
#include "world/board_view/iso_2d_tile.h"
#include "world/board_view/simple_items_renderer.h"
#include "world/board_view/table_content_renderer.h"
#include "world/iso/iso_transform.h"

namespace quarrytide {

// Members are initialised in the order in which the header declares them. Those for widgetRoot and
// tween call renderingApi(), which reads tableContentRenderer, so that field must stay declared
// ahead of both.
CellContentRenderer::CellContentRenderer(
    Ref<TableContentRenderer> owner, Ref<MergeGameRunner> gameRunner, Ref<CellContentWidget> widget)
    : tableContentRenderer(owner)
    , gameRunner(gameRunner)
    , widget(widget)
    , widgetRoot(attachPrefab<CellContentRootWidget>(
          widget->contentNode, renderingApi()->animationAssets().cellContentRootWidgetPrefab))
    , context(SubjectExtensions::createChildContext(gameRunner->gameRunnerContext))
    , tween(renderingApi()->tween())
    , tweenNode(widget->tweenNode)
{
}

Ref<IRenderingApi> CellContentRenderer::renderingApi() const
{
    return tableContentRenderer->renderingApi;
}

const IdleBehaviourInfo* CellContentRenderer::idleBehaviourInfo() const
{
    return currentContent ? &currentContent->idleBehaviourInfo : nullptr;
}

bool CellContentRenderer::isSelected() const
{
    // Once the runner is destroyed the answer is no, and its mechanics are not touched.
    return !gameRunner->isDestroyed() && gameRunner->mergeMechanics->isSelectedCell(currentContent);
}

MergePoint CellContentRenderer::currentPositionPoint() const
{
    // The board's plane is x and z; the height y is dropped. A view at (2, 0.5, 3) yields the
    // point (2, 3).
    const Vector3 position = widget->isoTransform->Position();
    return MergePoint(Vector2{position.x, position.z});
}

float CellContentRenderer::baseScale()
{
    return Iso2dTile::baseScale;
}

void CellContentRenderer::updateContentRenderer(const Own<MergeCell>& cell)
{
    currentContent = cell->content();
    cellCoordinates = cell->coordinates;
    refreshOverlays();
    playIdleAnimation();
}

void CellContentRenderer::playIdleAnimation()
{
    if (!idleBehaviourInfo()) return;
    gameRunner->triggerFeaturePlayIdleAnimation(this);
    for (const auto& overlay : overlays()) overlay->playIdleAnimations();
}

void CellContentRenderer::clearContentRenderer()
{
    // overlays() returns a list of its own, so removeOverlay can change the map while this loop
    // runs.
    for (const auto& overlay : overlays())
        if (overlay->overlayType() != MergeOverlayType::CellItem) removeOverlay(overlay->overlayType());
    _activePointer = nullptr;
    _activePointerType = CellPointerType::None;
    // The map is emptied before the first pointer is destroyed, so nothing that runs during
    // destroy() can find an old pointer in it. Pointers that have already gone read as none and
    // are skipped.
    for (const auto& [type, pointer] : std::exchange(existingPointers, {}))
        if (pointer) pointer->destroy();
    context->unsubscribeAll();
}

void CellContentRenderer::destroy()
{
    if (activeCellItemOverlay) activeCellItemOverlay->destroy();
    // The view is a component of this object, so don't use any of its members after this line.
    widget->rootNode->object()->destroy();
}

// The runner's context would keep the listeners of a view that is gone.
void CellContentRenderer::destroyed()
{
    context->unsubscribeAll();
}

// ---- Events of the cell -------------------------------------------------------------------------------------------

Own<MergeCell> CellContentRenderer::currentCell() const
{
    return gameRunner->table->getCell(cellCoordinates);
}

void CellContentRenderer::subscribeToCellEvent(
    Ref<ISubjectContext> lifetime, const ISubject<>& subject, std::function<void(Own<MergeCell>)> handler)
{
    // Holds a Ref, not a bare this, because the lifetime passed in may outlast the view. With the
    // view gone or no cell at its point, the handler isn't called.
    const auto listener = [view = Ref(this), handler = std::move(handler)] {
        if (const auto cell = view ? view->currentCell() : nullptr) handler(cell);
    };
    subject.subscribe(lifetime, listener, true);
}

void CellContentRenderer::subscribeToCellEvent(
    Ref<ISubjectContext> lifetime, const ISubject<>& subject, CellHandler handler)
{
    subscribeToCellEvent(lifetime, subject, [view = Ref(this), handler = std::move(handler)](Own<MergeCell> cell) {
        if (contentOf(cell)) handler(cell, view);
    });
}

void CellContentRenderer::subscribeItemTimeEndEvent(BackendTime endTime, CellHandler handler)
{
    // All calls share one timer. A second call restarts it with the new end time, and handlers
    // added earlier stay subscribed until the context is cleared.
    const auto timer = widget->contentTimer();
    timer->startTimer(endTime, TimeFormatType::ShortTwoComponents);
    subscribeToCellEvent(context, timer->signalOnTimeUp, std::move(handler));
}

// ---- Depth --------------------------------------------------------------------------------------------------------

void CellContentRenderer::setDepth(ZDepth depth, MergePoint basePoint)
{
    // Both fields are set before the overlays are told, since depthPoint() computes from the
    // stored point.
    latestDepth = depth;
    latestDepthPoint = basePoint;
    for (const auto& overlay : overlays()) overlay->setDepth(latestDepth, depthPoint());

    // The local position follows from the iso position, and is the same in every panel.
    const auto panel = renderingApi()->getPanel(latestDepth);
    // A change of depth within the same panel skips the reparenting and the scaling.
    if (object()->parent() != panel) {
        object()->setParent(panel, false);
        widget->iso2dTile->applyScale();
    }
    refreshFogCover();
    widget->setContentName(basePoint);
}

// The middle of a large item.
MergePoint CellContentRenderer::depthPoint() const
{
    const MergeSize size = currentContent ? currentContent->item->size : MergeSize();
    return MergePointExtensions::getMiddlePointForSize(latestDepthPoint, size);
}

// An item in the air takes its depth from the board's origin. It doesn't stand there, so a tap on it must not either.
void CellContentRenderer::liftInto(ZDepth depth)
{
    setDepth(depth, {0, 0});
    widget->lastRecordedLocation.reset();
}

int CellContentRenderer::getItemSavedDepth() const
{
    // Without a picture the saved depth counts as 0.
    return activeCellItemOverlay ? activeCellItemOverlay->savedDepth() : 0;
}

void CellContentRenderer::attachToInitialPoint(MergePoint point)
{
    // Ignored points are those under fog. Their views get no pointer update until they are
    // attached or refreshed in some other way.
    if (gameRunner->mergeRules().isIgnoredPoint(point)) {
        setDepth(ZDepth::UnderClouds, point);
        changeShader(EffectType::GrayScale);
        activeCellItemPlayAnimation(MergeItemAnimationType::HideItem);
    } else {
        setDepth(ZDepth::ItemsNormal, point);
        updateCurrentPointer();
    }
}

void CellContentRenderer::refreshFogCover()
{
    const auto picture = as<SimpleItemsRenderer>(activeCellItemOverlay);
    // At any depth but UnderClouds the parts are seen, even without a picture. Under clouds it
    // takes a picture that is shown; an overlay that isn't a SimpleItemsRenderer counts as hidden.
    const bool isSeen = latestDepth != ZDepth::UnderClouds || (picture && picture->isShown());
    const auto parts = widget->contentNode->object();
    // This switches the pointers and overlays together. The hint arrow hangs beside "Content", not
    // inside it, and is left alone.
    if (parts->activeSelf() != isSeen) parts->setActive(isSeen);
}

}
