/*
 * Renders the level overlay and lets the idle flags switch it on and off. Rendering fills the
 * widget from the cell's content, and later updates pass it the orders controller as well.
 */
#include "world/overlays/level_overlay_renderer.h"

#include "board/controllers/i_orders_controller.h"
#include "board/game/merge_game_runner.h"
#include "world/board_view/basic_animation_assets.h"

namespace quarrytide {

LevelOverlayRenderer::LevelOverlayRenderer()
    : SpriteBasedItemRenderer(MergeOverlayType::Level, /* useUIDepth */ true)
{
}

Template LevelOverlayRenderer::prefab() const
{
    return renderingApi->animationAssets().levelOverlayPrefab;
}

void LevelOverlayRenderer::renderSelf(Ref<CellContentRenderer> owner, Ref<Widget> parent, RenderSelfMode mode)
{
    SpriteBasedItemRenderer::renderSelf(owner, parent, mode);
    itemWidget->initContent(mergeCellContent());
}

void LevelOverlayRenderer::updateContent(const Own<MergeCellContent>& content)
{
    // The controller is looked up at the first update and then kept. As long as none is found,
    // each update asks again.
    if (!ordersController) ordersController = gameRunner()->getController<IOrdersController>();
    itemWidget->updateContent(content, ordersController);
}

void LevelOverlayRenderer::playIdleAnimations()
{
    const IdleBehaviourInfo* idle = idleBehaviourInfo();
    // Without idle info the overlay is switched off.
    itemWidget->setActive(idle && idle->canShowLevelOverlayWidget);
}

}
