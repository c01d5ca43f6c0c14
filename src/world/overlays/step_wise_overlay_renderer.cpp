/*
 * Places the scaffold of a building, shows it as the idle info allows and hands it the shader for
 * the current effect.
 */
#include "world/overlays/step_wise_overlay_renderer.h"

#include "world/board_view/basic_animation_assets.h"

namespace quarrytide {

StepWiseOverlayRenderer::StepWiseOverlayRenderer()
    : SpriteBasedItemRenderer(MergeOverlayType::StepWise)
{
}

Template StepWiseOverlayRenderer::prefab() const
{
    return renderingApi->animationAssets().stepWiseFactoryOverlayPrefab;
}

void StepWiseOverlayRenderer::renderSelf(Ref<CellContentRenderer> owner, Ref<Widget> parent, RenderSelfMode mode)
{
    SpriteBasedItemRenderer::renderSelf(owner, parent, mode);
    // This needs the widget, so it comes after the base call.
    itemWidget->updatePosition(*mergeItem());
}

void StepWiseOverlayRenderer::playIdleAnimations()
{
    const IdleBehaviourInfo* idle = idleBehaviourInfo();
    // Missing idle info counts as a no and hides the scaffold.
    itemWidget->setActive(idle && idle->canShowStepWiseOverlayWidget);
}

void StepWiseOverlayRenderer::setShader(EffectType effect)
{
    const BasicAnimationAssets& assets = renderingApi->animationAssets();
    // Every effect other than GrayScale gets the standard shader.
    itemWidget->setShader(effect == EffectType::GrayScale ? assets.greyscaleShader : assets.standardSpriteShader);
}

}
