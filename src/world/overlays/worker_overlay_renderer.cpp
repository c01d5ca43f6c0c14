/*
 * Chooses between the two worker badges from the item's idle info whenever the idle animations are
 * played.
 */
#include "world/overlays/worker_overlay_renderer.h"

#include "world/board_view/basic_animation_assets.h"

namespace quarrytide {

WorkerOverlayRenderer::WorkerOverlayRenderer()
    : SpriteBasedItemRenderer(MergeOverlayType::Worker, /* useUIDepth */ true)
{
}

Template WorkerOverlayRenderer::prefab() const
{
    return renderingApi->animationAssets().workerOverlayPrefab;
}

void WorkerOverlayRenderer::renderSelf(Ref<CellContentRenderer> owner, Ref<Widget> parent, RenderSelfMode mode)
{
    SpriteBasedItemRenderer::renderSelf(owner, parent, mode);
    itemWidget->init();
}

void WorkerOverlayRenderer::playIdleAnimations()
{
    const IdleBehaviourInfo* idle = idleBehaviourInfo();
    // Without idle info the badges stay as they are.
    if (!idle) return;
    // An assigned worker comes first, even if needsWorker is set as well.
    if (idle->assignedWorker)
        itemWidget->playWorkerAnimation();
    else if (idle->needsWorker)
        itemWidget->playNeedWorkerAnimation();
    else
        itemWidget->playProduceAnimation();
}

void WorkerOverlayRenderer::stopAnimations()
{
    // Only the badge of the assigned worker goes. A request for one stays visible.
    if (itemWidget) itemWidget->hideAssignedWorker();
}

}
