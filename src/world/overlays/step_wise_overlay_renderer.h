#pragma once

#include "world/board_view/sprite_based_item_renderer.h"
#include "world/overlays/step_wise_overlay_widget.h"

namespace quarrytide {

// Shows the scaffold of a step-wise building, grey while the building is blocked.
class StepWiseOverlayRenderer : public SpriteBasedItemRenderer<StepWiseOverlayWidget> {
public:
    StepWiseOverlayRenderer();

    void renderSelf(Ref<CellContentRenderer> owner, Ref<Widget> parent, RenderSelfMode mode) override;
    void playIdleAnimations() override;
    void setShader(EffectType effect) override;

private:
    Template prefab() const override;
};

}
