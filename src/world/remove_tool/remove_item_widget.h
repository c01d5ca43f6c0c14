#pragma once

#include "board/game/i_draggable_widget.h"
#include "engine/scene/component.h"
#include "world/board_view/i_sprite_based_widget.h"

namespace quarrytide {

class RemoveItemRenderer;

// The picture of the remove tool over the board.
class RemoveItemWidget final : public Component, public ISpriteBasedWidget, public IDraggableWidget {
public:
    static constexpr auto TEMPLATE = "RemoveItem";
    static void layOut(Ref<SceneObject> root);

    Ref<RemoveItemRenderer> associatedRenderer;

    void setDepth(int) override { } // It always lies above everything else that flies.
    Own<IDraggableNode> createDraggableNode(Ref<MergeGameRunner> gameRunner) override;

private:
    static constexpr int DEPTH = 2000;
};

}
