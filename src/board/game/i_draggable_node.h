#pragma once

#include "board/game/drag_coordinates.h"
#include "engine/core/object.h"

namespace quarrytide {

// What a touch has turned out to be.
enum class DragState { None = 0, Click = 1, DoubleClickOnEmpty = 3, Drag = 4 };

// One touch of a thing on or above the board, from the press to the release. The board's input owns the node, and ends
// it with one of the three triggers.
class IDraggableNode : public virtual Object {
public:
    virtual DragState currentState() const = 0;
    virtual bool isFlyingNode() const = 0;
    virtual bool canMove() const = 0;

    virtual void setDragState(DragState dragState) = 0;
    virtual void setNewDragPosition(const DragCoordinates& isoPosition) = 0;

    virtual void triggerDragDrop(Vector2 dropPoint) = 0;
    virtual void triggerClick(DragState state) = 0;
    virtual void triggerDropAndMoveBack() = 0;
};

}
