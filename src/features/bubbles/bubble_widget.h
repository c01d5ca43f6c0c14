#pragma once

#include "engine/scene/component.h"
#include "world/board_view/i_sprite_based_widget.h"

namespace quarrytide {

class Collider;
class MergeItemSpriteViewer;
class Sprite;
class UTweenable;
class UTweenManager;
struct SpritesParameters;

// A bubble that sways above its cell with an item inside.
class BubbleWidget final : public Component, public ISpriteBasedWidget {
public:
    static constexpr auto TEMPLATE = "Bubble";
    static constexpr float JIGGLE_TRANSITION = 2; // The seconds of each leg of the sway.
    static constexpr float UPPER_OFFSET = 30; // The width of the sway.
    static void layOut(Ref<SceneObject> root);

    // Set by the layout.
    Ref<Sprite> bubbleSprite, bubbleSmallIcon;
    Ref<MergeItemSpriteViewer> bubbleItem;
    Ref<UTweenable> node; // It carries all of these.
    Ref<UTweenManager> manager;
    Ref<Collider> bubbleCollider; // It takes the taps in place of the hidden item's outline.

    void updateContent(const SpritesParameters* parameters);
    void runJiggleAnimation();
    void setDepth(int basicDepth) override;
};

}
