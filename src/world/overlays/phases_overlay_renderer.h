#pragma once

#include "world/board_view/sprite_based_item_renderer.h"
#include "world/overlays/phases_overlay_widget.h"

namespace quarrytide {

// Shows the phases of an obstacle while it stands idle: no pointer, no timer and no animation.
class PhasesOverlayRenderer : public SpriteBasedItemRenderer<PhasesOverlayWidget> {
public:
    PhasesOverlayRenderer();

    void changeState(bool shown, const Own<MergeCellContent>& content);

    void renderSelf(Ref<CellContentRenderer> owner, Ref<Widget> parent, RenderSelfMode mode) override;
    void playIdleAnimations() override;

private:
    Template prefab() const override;
    bool standsIdle() const;

    Ref<CellContentRenderer> cellContentRenderer;
};

}
