#pragma once

#include "engine/ui/sprite.h"
#include "world/board_view/i_sprite_based_widget.h"

namespace quarrytide {

// The pin on an item that earns points in the battle pass.
class BpAttentionPinWidget final : public Component, public ISpriteBasedWidget {
public:
    static constexpr auto TEMPLATE = "BpAttentionPin";
    static void layOut(Ref<SceneObject> root);

    Ref<Sprite> attentionPin;

    void setDepth(int depth) override { attentionPin->depth = depth + 1; }
};

}
