/*
 * Declares the renderer that ties the bar's visibility to the cell's idle flags and its active
 * pointer.
 */
#pragma once

#include "world/board_view/sprite_based_item_renderer.h"
#include "world/overlays/bonus_worker_overlay_widget.h"

namespace quarrytide {

// Shows the bar of a bonus worker while no pointer takes its place.
class BonusWorkerOverlayRenderer : public SpriteBasedItemRenderer<BonusWorkerOverlayWidget> {
public:
    BonusWorkerOverlayRenderer();

    // Hiding leaves the widget's content alone, while showing also refreshes it from the content
    // given.
    void changeState(bool shown, const Own<MergeCellContent>& content);

    void renderSelf(Ref<CellContentRenderer> owner, Ref<Widget> parent, RenderSelfMode mode) override;
    void updateContent(const Own<MergeCellContent>& content) override;
    void playIdleAnimations() override;

private:
    Template prefab() const override;

    // Set in renderSelf and asked for an active pointer in playIdleAnimations.
    Ref<CellContentRenderer> cellContentRenderer;
};

}
