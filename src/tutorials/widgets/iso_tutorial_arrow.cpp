/*
 * Keeps an arrow over a board item by subscribing to the item's iso position, while the sprite
 * inside bobs on its own. initiateArrowForContent places the arrow at once, and changeCellContent
 * glides it to another item before following that one. Each frame decides whether the icon is
 * seen: a lost item hides it, and otherwise the hide condition decides, if one is set.
 */
#include "tutorials/widgets/iso_tutorial_arrow.h"

#include "engine/ui/sprite.h"
#include "runtime/subjects/scene_context.h"
#include "shell/tween/tween_tasks.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/cell_content_widget.h"
#include "world/board_view/iso_2d_tile.h"
#include "world/iso/iso_transform.h"

namespace quarrytide {

void IsoTutorialArrow::start()
{
    tile->applyScale();
    moveUpNDown();
}

void IsoTutorialArrow::moveUpNDown()
{
    // The position at the time of the call becomes the rest position, so the sprite should be at
    // rest then. One bob lasts a second: half up by 20, half down.
    const Vector2 rest = spriteNode->getPosition();
    tween->stopAllActionsByField(spriteNode, UTweenAction::Field::Position);
    const auto bob = UTweenAction::MoveTo(0.5f, rest + Vector2{0, 20})->then(UTweenAction::MoveTo(0.5f, rest));
    tween->runAction(spriteNode, UTweenAction::RepeatForever(bob));
}

// ---- Showing and hiding ---------------------------------------------------------------------------------------------

bool IsoTutorialArrow::hasItem() const
{
    return lastContentRenderer && lastContentRenderer->widget;
}

void IsoTutorialArrow::everyFrame()
{
    // Until an item has been assigned, its absence doesn't hide the arrow.
    if (arrowAssigned && !hasItem())
        hide();
    else
        checkConditions();
}

void IsoTutorialArrow::checkConditions()
{
    if (!shouldHideArrow) return;
    // With a condition set, this decides anew in every frame, so a hide from elsewhere lasts only
    // until the next check that finds the condition false.
    if (shouldHideArrow())
        hide();
    else
        show();
}

void IsoTutorialArrow::setHideCondition(std::function<bool()> condition)
{
    shouldHideArrow = std::move(condition);
    show();
}

void IsoTutorialArrow::hide()
{
    icon->setEnabled(false);
}

void IsoTutorialArrow::show()
{
    if (hasItem()) icon->setEnabled(true);
}

// ---- Following an item ----------------------------------------------------------------------------------------------

void IsoTutorialArrow::initiateArrowForContent(Ref<CellContentRenderer> contentRenderer, Vector2 cellCenter)
{
    tile->applyScale();
    icon->depth = ARROW_DEPTH;
    if (!contentRenderer || !contentRenderer->widget) return;

    lastContentRenderer = contentRenderer;
    cellCenterOffset = cellCenter;
    arrowAssigned = true;
    updatePosition(contentRenderer->widget->isoTransform->Position());
    followItem();
}

Task<> IsoTutorialArrow::changeCellContent(Ref<CellContentRenderer> contentRenderer)
{
    tile->applyScale();
    icon->depth = root->depth;
    // The old item must not pull the arrow about during the glide. This ends every subscription
    // held by rootContext.
    rootContext->unsubscribeAll();
    lastContentRenderer = contentRenderer;

    // The new item and its widget must exist here; there is no check as in
    // initiateArrowForContent.
    const Vector3 target = contentRenderer->widget->isoTransform->Position();
    co_await UTweenTaskExtensions::runActionAndWait(tween, node, IsoTransform::MoveTo.createAction(0.35f, target));
    // During the glide the arrow or the item may have gone, or a later call may have chosen
    // another item. Only the call whose item is still current may subscribe.
    if (exists() && hasItem() && lastContentRenderer == contentRenderer) followItem();
}

void IsoTutorialArrow::followItem()
{
    // The current position is skipped because the arrow has already been placed, by updatePosition
    // or by the glide.
    lastContentRenderer->widget->isoTransform->isoPositionSubject.subscribe(
        rootContext, [this](const Vector3& position) { updatePosition(position); }, /* skipInitial */ true);
}

void IsoTutorialArrow::updatePosition(Vector3 newIsoPos)
{
    // The offset's y runs along the ground's z: an item at (2, 0, 3) with the offset (0.5, 0.25)
    // puts the arrow at (2.5, 0, 3.25).
    if (isoTransform) isoTransform->setPosition(newIsoPos + Vector3(cellCenterOffset.x, 0, cellCenterOffset.y));
}

}
