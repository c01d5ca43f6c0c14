#pragma once

#include "world/board_view/sprite_based_item_renderer.h"
#include "world/overlays/building_info_overlay_widget.h"

namespace quarrytide {

// Shows the sign that a building's idle flags ask for.
class BuildingInfoOverlayRenderer : public SpriteBasedItemRenderer<BuildingInfoOverlayWidget> {
public:
    BuildingInfoOverlayRenderer();

    void updateContent(const Own<MergeCellContent>&) override { playIdleAnimations(); }
    void playIdleAnimations() override;

private:
    Template prefab() const override;
};

}
