/*
 * Ties the selection frame to the calls of the item renderer, keeping one piece of state between
 * them: the animation type requested last.
 */
#pragma once

#include "world/board_view/sprite_based_item_renderer.h"
#include "world/overlays/selected_tile_widget.h"

#include <optional>

namespace quarrytide {

// Plays the selection animations on the frame under an item.
class SelectedTileRenderer : public SpriteBasedItemRenderer<SelectedTileWidget> {
public:
    SelectedTileRenderer();

    void renderSelf(Ref<CellContentRenderer> owner, Ref<Widget> parent, RenderSelfMode mode) override;
    Task<> playAnimationAsync(float delay, MergeItemAnimationType type) override;
    void stopAnimations() override;

private:
    Template prefab() const override;

    // Empty before the first request and after stopAnimations, so that no type counts as a repeat
    // then.
    std::optional<MergeItemAnimationType> activeAnimation;
};

}
