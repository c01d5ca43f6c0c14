#pragma once

#include "engine/scene/component.h"
#include "world/board_view/i_sprite_based_widget.h"

namespace quarrytide {

class Sprite;

// The badge of an item that produces for energy.
class EnergyOverlayWidget : public Component, public ISpriteBasedWidget {
public:
    static constexpr auto TEMPLATE = "EnergyOverlay";
    static void layOut(Ref<SceneObject> root);

    Ref<Sprite> sprite;
    Ref<Sprite> energyAnimation; // The glow behind the badge.

    void init() { playProduceAnimation(); }
    void playProduceAnimation(); // Hides the badge.
    void playEnergyAnimation(); // Shows it.
    void setDepth(int depth) override;
};

}
