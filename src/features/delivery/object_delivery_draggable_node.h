#pragma once

#include "board/game/i_draggable_node.h"

namespace quarrytide {

class MergeObjectDeliveryLogic;
class ObjectDeliveryRenderer;

// One touch of a parcel. A drag moves it freely, without snapping to cells, and a tap unpacks it.
class ObjectDeliveryDraggableNode final : public IDraggableNode {
public:
    ObjectDeliveryDraggableNode(Ref<MergeObjectDeliveryLogic> logic, Own<ObjectDeliveryRenderer> renderer);

    DragState currentState() const override { return state; }
    bool isFlyingNode() const override { return true; }
    bool canMove() const override { return true; }

    void setDragState(DragState dragState) override;
    void setNewDragPosition(const DragCoordinates& coordinates) override;

    void triggerDragDrop(Vector2) override;
    void triggerClick(DragState clickState) override;
    void triggerDropAndMoveBack() override;

private:
    const Ref<MergeObjectDeliveryLogic> mergeObjectDeliveryLogic;
    const Own<ObjectDeliveryRenderer> connectedRenderer;
    DragState state = DragState::None;
};

}
