/*
 * Shows or hides an obstacle's phase bar as its cell becomes idle or busy. renderSelf hides the
 * bar and subscribes to the animation flag. Each change of the flag, like each call of
 * playIdleAnimations, checks standsIdle afresh and refills the bar if it shows.
 */
#include "world/overlays/phases_overlay_renderer.h"

#include "world/board_view/basic_animation_assets.h"

namespace quarrytide {

PhasesOverlayRenderer::PhasesOverlayRenderer()
    : SpriteBasedItemRenderer(MergeOverlayType::RemovingPhases)
{
}

Template PhasesOverlayRenderer::prefab() const
{
    return renderingApi->animationAssets().removingOverlayPrefab;
}

void PhasesOverlayRenderer::renderSelf(Ref<CellContentRenderer> owner, Ref<Widget> parent, RenderSelfMode mode)
{
    SpriteBasedItemRenderer::renderSelf(owner, parent, mode);
    // standsIdle reads this, so it is set before the subscription can call back.
    cellContentRenderer = owner;
    changeState(false, mergeCellContent());
    mergeCellContent()->isOnAnimation.subscribe(owner->context, [self = Ref(this)] {
        if (self && self->itemWidget) self->playIdleAnimations();
    });
}

void PhasesOverlayRenderer::playIdleAnimations()
{
    changeState(standsIdle(), mergeCellContent());
}

bool PhasesOverlayRenderer::standsIdle() const
{
    const auto& content = mergeCellContent();
    // A respawn time still ahead means a running timer, which keeps the bar hidden.
    return content && content->idleBehaviourInfo.canShowRemovingProgress && !cellContentRenderer->activePointer()
        && content->lastItemRespawn < BackendTime::Now() && !content->isOnAnimation.value();
}

void PhasesOverlayRenderer::changeState(bool shown, const Own<MergeCellContent>& content)
{
    itemWidget->object()->setActive(shown);
    // The content is read only for a shown bar, so it may be null when hiding.
    if (shown) itemWidget->updateContent(*content);
}

}
