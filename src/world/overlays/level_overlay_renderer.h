#pragma once

#include "world/board_view/sprite_based_item_renderer.h"
#include "world/overlays/level_overlay_widget.h"

namespace quarrytide {

// Keeps the stars of a factory or a mine up to date.
class LevelOverlayRenderer : public SpriteBasedItemRenderer<LevelOverlayWidget> {
public:
    LevelOverlayRenderer();

    void renderSelf(Ref<CellContentRenderer> owner, Ref<Widget> parent, RenderSelfMode mode) override;
    void updateContent(const Own<MergeCellContent>& content) override;
    void playIdleAnimations() override;

private:
    Template prefab() const override;

    Own<IOrdersController> ordersController;
};

}
