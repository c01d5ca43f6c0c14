/*
 * Draws the pin as an overlay on an item. It follows the item's idle flag and doesn't work out
 * itself whether a pin is due.
 */
#include "events/battle_pass/board/bp_attention_pin_renderer.h"

#include "board/game/all_feature_assets.h"
#include "world/board_view/basic_animation_assets.h"

namespace quarrytide {

Template BpAttentionPinRenderer::prefab() const
{
    return renderingApi->animationAssets().allFeatureAssets->battlePassFeatureAsset.bpPinWidget;
}

// The pin may be added to a view that has its depth already.
void BpAttentionPinRenderer::renderSelf(Ref<CellContentRenderer> owner, Ref<Widget> parent, RenderSelfMode mode)
{
    SpriteBasedItemRenderer::renderSelf(owner, parent, mode);
    itemWidget->setDepth(owner->getItemSavedDepth());
}

void BpAttentionPinRenderer::playIdleAnimations()
{
    itemWidget->object()->setLocalPosition(mergeItem()->itemCenterPoint);
    // Only the pin is switched on or off, so the same overlay can show it again later.
    itemWidget->attentionPin->object()->setActive(idleBehaviourInfo()->shouldShowBpPin);
}

}
