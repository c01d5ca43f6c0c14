#pragma once

#include "world/board_view/sprite_based_item_renderer.h"
#include "world/overlays/worker_overlay_widget.h"

namespace quarrytide {

// Shows whether an item waits for a worker or has one.
class WorkerOverlayRenderer : public SpriteBasedItemRenderer<WorkerOverlayWidget> {
public:
    WorkerOverlayRenderer();

    void renderSelf(Ref<CellContentRenderer> owner, Ref<Widget> parent, RenderSelfMode mode) override;
    void playIdleAnimations() override;
    void stopAnimations() override;

private:
    Template prefab() const override;
};

}
