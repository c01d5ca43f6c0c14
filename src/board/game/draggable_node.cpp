/*
 * Passes the stages of one touch on to the input handler and, if there is one, to the item's view.
 * Setting the state to Drag starts the drag, positions follow, and one of the three triggers ends
 * the touch. Each trigger finishes with onDragEnd(), a click included, although onDragStart() is
 * called for a drag only.
 */
#include "board/game/draggable_node.h"

#include "board/game/merge_input_handler.h"
#include "runtime/util/scope_exit.h"
#include "world/board_view/cell_content_renderer.h"

namespace quarrytide {

namespace {

// The drag ends with the release, even if the move fails.
auto endDragOnExit(MergeInputHandler& handler)
{
    return ScopeExit([&handler] { handler.onDragEnd(); });
}

}

DraggableNode::DraggableNode(Ref<CellContentRenderer> contentRenderer, Ref<MergeInputHandler> inputHandler,
    MergePoint startingPoint, bool canMove)
    : contentRenderer(contentRenderer)
    , inputHandler(inputHandler)
    , startingPoint(startingPoint)
    , movable(canMove)
{
}

void DraggableNode::setDragState(DragState dragState)
{
    // The exchange stores the new state and yields the old one: None to Drag goes on, while a
    // repeated Drag returns here and doesn't start twice.
    if (std::exchange(state, dragState) == dragState || dragState != DragState::Drag) return;
    if (contentRenderer) contentRenderer->startItemDrag();
    inputHandler->onDragStart();
}

void DraggableNode::setNewDragPosition(const DragCoordinates& coordinates)
{
    if (contentRenderer) contentRenderer->setDragPosition(coordinates);
    inputHandler->onDrag(*this, coordinates.dragPoint);
}

void DraggableNode::triggerDragDrop(Vector2 dropPoint)
{
    const auto release = endDragOnExit(*inputHandler);
    inputHandler->triggerDrop(*this, dropPoint);
}

void DraggableNode::triggerClick(DragState clickState)
{
    const auto release = endDragOnExit(*inputHandler);
    inputHandler->triggerClick(*this, clickState);
}

void DraggableNode::triggerDropAndMoveBack()
{
    const auto release = endDragOnExit(*inputHandler);
    inputHandler->moveBack(*this);
}

}
