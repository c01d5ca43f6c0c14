#pragma once

#include "events/battle_pass/board/bp_attention_pin_widget.h"
#include "world/board_view/sprite_based_item_renderer.h"

namespace quarrytide {

// The overlay that shows the pin while the item's idle flags ask for it.
class BpAttentionPinRenderer final : public SpriteBasedItemRenderer<BpAttentionPinWidget> {
public:
    BpAttentionPinRenderer()
        : SpriteBasedItemRenderer(MergeOverlayType::BattlePassPin)
    {
    }

    void renderSelf(Ref<CellContentRenderer> owner, Ref<Widget> parent, RenderSelfMode mode) override;
    void updateContent(const Own<MergeCellContent>&) override { playIdleAnimations(); }
    void playIdleAnimations() override;

private:
    Template prefab() const override;
};

}
