/*
 * Turns the touches of one parcel into calls to its view and to the board's delivery logic. While
 * a drag runs, only the view moves. The position is stored once, at the drop.
 */
#include "features/delivery/object_delivery_draggable_node.h"

#include "features/delivery/merge_object_delivery_logic.h"
#include "features/delivery/object_delivery_renderer.h"
#include "features/records/objects_delivery.h"

namespace quarrytide {

ObjectDeliveryDraggableNode::ObjectDeliveryDraggableNode(
    Ref<MergeObjectDeliveryLogic> logic, Own<ObjectDeliveryRenderer> renderer)
    : mergeObjectDeliveryLogic(logic)
    , connectedRenderer(std::move(renderer))
{
}

void ObjectDeliveryDraggableNode::setDragState(DragState dragState)
{
    // A repeated state is ignored, so the idle times and the bobbing start anew once per change,
    // not with each call.
    if (dragState == state) return;
    mergeObjectDeliveryLogic->resetArrows();
    state = dragState;
    connectedRenderer->stopSelfMovement();
}

void ObjectDeliveryDraggableNode::setNewDragPosition(const DragCoordinates& coordinates)
{
    connectedRenderer->setPosition(coordinates.nonroundedIso);
}

void ObjectDeliveryDraggableNode::triggerDragDrop(Vector2)
{
    // The place is read from the view, which already follows the finger without rounding to cells.
    mergeObjectDeliveryLogic->saveObjectsDeliveryPosition(
        *connectedRenderer->objectDelivery, connectedRenderer->currentPosition());
}

void ObjectDeliveryDraggableNode::triggerClick(DragState clickState)
{
    if (clickState == DragState::Click) mergeObjectDeliveryLogic->spawnObjectDeliveryItems(connectedRenderer);
}

void ObjectDeliveryDraggableNode::triggerDropAndMoveBack()
{
    connectedRenderer->startDragJiggle();
}

}
