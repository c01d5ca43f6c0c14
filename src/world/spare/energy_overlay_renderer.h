/*
 * Declares the overlay that plugs into the sprite-based renderer: the base class does the placing,
 * and the overrides supply the prefab and choose between two animations.
 */
#pragma once

#include "world/board_view/sprite_based_item_renderer.h"
#include "world/overlays/energy_overlay_widget.h"

namespace quarrytide {

// Shows the energy badge while the item needs energy.
class EnergyOverlayRenderer : public SpriteBasedItemRenderer<EnergyOverlayWidget> {
public:
    EnergyOverlayRenderer();

    void renderSelf(Ref<CellContentRenderer> owner, Ref<Widget> parent, RenderSelfMode mode) override;
    void playIdleAnimations() override;
    void stopAnimations() override;

private:
    Template prefab() const override;
};

}
