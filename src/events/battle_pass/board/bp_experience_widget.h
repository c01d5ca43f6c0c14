#pragma once

#include "board/game/i_draggable_widget.h"
#include "engine/scene/component.h"
#include "world/board_view/i_sprite_based_widget.h"

namespace quarrytide {

class BpExperienceRenderer;
class Collider;
class UTweenable;

// The token that stands for a piece of battle pass points on the board.
class BpExperienceWidget final : public Component, public ISpriteBasedWidget, public IDraggableWidget {
public:
    static constexpr auto TEMPLATE = "BpExperience";
    static void layOut(Ref<SceneObject> root);

    // Set by the layout.
    Ref<UTweenable> imageNode; // The glow behind the token, which fades and spins.
    Ref<Collider> collider;

    Ref<BpExperienceRenderer> associatedRenderer;

    void setDepth(int) override { } // The token keeps its template's depth and picture.
    bool setSprite(const Own<Picture>&) override { return true; }
    Own<IDraggableNode> createDraggableNode(Ref<MergeGameRunner> gameRunner) override;
};

}
