#pragma once

#include "board/game/i_draggable_node.h"

namespace quarrytide {

class BpExperienceRenderer;

// One touch of a piece of points. A drag moves it freely, without snapping to cells, and a tap collects it.
class BpExperienceDraggable final : public IDraggableNode {
public:
    explicit BpExperienceDraggable(Own<BpExperienceRenderer> renderer);

    DragState currentState() const override { return state; }
    bool isFlyingNode() const override { return true; }
    bool canMove() const override { return true; }

    void setDragState(DragState dragState) override { state = dragState; }
    void setNewDragPosition(const DragCoordinates& coordinates) override;
    void triggerDragDrop(Vector2) override;
    void triggerClick(DragState clickState) override;
    void triggerDropAndMoveBack() override;

private:
    const Own<BpExperienceRenderer> connectedRenderer;
    DragState state = DragState::None;
};

}
