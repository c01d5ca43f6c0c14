#pragma once

#include "board/game/board_fwd.h"
#include "board/game/i_draggable_node.h"

namespace quarrytide {

class FlyBonusRenderer;

// One touch of a flying object. The object stops under the finger, follows a drag and flies on afterwards. A tap
// claims it.
class FlyBonusDraggableNode final : public IDraggableNode {
public:
    FlyBonusDraggableNode(Ref<MergeGameRunner> gameRunner, Ref<FlyBonusRenderer> renderer);

    DragState currentState() const override { return state; }
    bool isFlyingNode() const override { return true; }
    bool canMove() const override { return true; }

    void setDragState(DragState dragState) override;
    void setNewDragPosition(const DragCoordinates& coordinates) override;
    void triggerDragDrop(Vector2) override { triggerDropAndMoveBack(); }
    void triggerClick(DragState clickState) override;
    void triggerDropAndMoveBack() override;

private:
    bool isStillThere() const; // Its controller may take the object away in the middle of a touch.

    const Ref<MergeGameRunner> gameRunner;
    const Ref<FlyBonusRenderer> connectedRenderer;
    DragState state = DragState::None;
};

}
