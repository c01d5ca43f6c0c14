/*
 * Renders the bar of a bonus worker and lets the idle flags decide whether it shows. Rendering and
 * idling both go through changeState, which refreshes the content only when it shows the bar. The
 * idle step needs the cell renderer that renderSelf stores.
 */
#include "world/overlays/bonus_worker_overlay_renderer.h"

#include "world/board_view/basic_animation_assets.h"

namespace quarrytide {

BonusWorkerOverlayRenderer::BonusWorkerOverlayRenderer()
    : SpriteBasedItemRenderer(MergeOverlayType::BonusWorker)
{
}

Template BonusWorkerOverlayRenderer::prefab() const
{
    return renderingApi->animationAssets().bonusWorkerOverlayPrefab;
}

void BonusWorkerOverlayRenderer::renderSelf(Ref<CellContentRenderer> owner, Ref<Widget> parent, RenderSelfMode mode)
{
    SpriteBasedItemRenderer::renderSelf(owner, parent, mode);
    cellContentRenderer = owner;
    // The bar starts out shown without a look at the idle flags; playIdleAnimations applies them.
    changeState(true, mergeCellContent());
}

void BonusWorkerOverlayRenderer::updateContent(const Own<MergeCellContent>& content)
{
    itemWidget->updateContent(*content);
}

void BonusWorkerOverlayRenderer::playIdleAnimations()
{
    const IdleBehaviourInfo* idle = idleBehaviourInfo();
    // Without idle info the bar is hidden, and the test of idle comes first because the pointer
    // may be null.
    changeState(idle && idle->canShowRemovingProgress && !cellContentRenderer->activePointer(), mergeCellContent());
}

void BonusWorkerOverlayRenderer::changeState(bool shown, const Own<MergeCellContent>& content)
{
    itemWidget->object()->setActive(shown);
    if (shown) updateContent(content);
}

}
