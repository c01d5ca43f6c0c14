/*
 * Declares the node that ties the view under the finger to the input handler for one touch;
 * everything but the drag state is fixed at construction.
 */
#pragma once

#include "board/game/board_fwd.h"
#include "board/game/i_draggable_node.h"

namespace quarrytide {

class MergeInputHandler;

// The touch of an item on the board.
class DraggableNode final : public IDraggableNode {
public:
    DraggableNode(Ref<CellContentRenderer> contentRenderer, Ref<MergeInputHandler> inputHandler,
        MergePoint startingPoint, bool canMove);

    const Ref<CellContentRenderer> contentRenderer; // None for a double tap on an empty cell.
    const Ref<MergeInputHandler> inputHandler;
    const MergePoint startingPoint;

    DragState currentState() const override { return state; }
    bool isFlyingNode() const override { return false; }
    bool canMove() const override { return movable; }

    void setDragState(DragState dragState) override;
    void setNewDragPosition(const DragCoordinates& coordinates) override;
    void triggerDragDrop(Vector2 dropPoint) override;
    void triggerClick(DragState clickState) override;
    void triggerDropAndMoveBack() override;

private:
    // The node only reports this and doesn't check it: setDragState() starts a drag even when it
    // is false, so the caller asks canMove() first.
    const bool movable;
    DragState state = DragState::None;
};

}
