/*
 * Lays an energy widget over an item and picks its animation from the item's idle info. An item
 * that needs energy gets the energy animation, and otherwise the produce animation plays, which
 * also serves as the resting state.
 */
#include "world/spare/energy_overlay_renderer.h"

#include "world/board_view/basic_animation_assets.h"

namespace quarrytide {

EnergyOverlayRenderer::EnergyOverlayRenderer()
    : SpriteBasedItemRenderer(MergeOverlayType::Energy, /* useUIDepth */ true)
{
}

Template EnergyOverlayRenderer::prefab() const
{
    return renderingApi->animationAssets().energyOverlayPrefab;
}

void EnergyOverlayRenderer::renderSelf(Ref<CellContentRenderer> owner, Ref<Widget> parent, RenderSelfMode mode)
{
    SpriteBasedItemRenderer::renderSelf(owner, parent, mode);
    // The widget is set up after the base class has rendered, since it is used here without a
    // check.
    itemWidget->init();
}

void EnergyOverlayRenderer::playIdleAnimations()
{
    const IdleBehaviourInfo* idle = idleBehaviourInfo();
    if (!idle) return;
    if (idle->needsEnergy)
        itemWidget->playEnergyAnimation();
    else
        itemWidget->playProduceAnimation();
}

void EnergyOverlayRenderer::stopAnimations()
{
    if (itemWidget) itemWidget->playProduceAnimation();
}

}
