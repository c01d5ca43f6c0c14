/*
 * Turns drags and taps on a piece into calls on its renderer and on the animation extension.
 */
#include "events/battle_pass/board/bp_experience_draggable.h"

#include "events/battle_pass/board/battle_pass_animation_extension.h"
#include "events/battle_pass/board/bp_experience_renderer.h"

#include <utility>

namespace quarrytide {

BpExperienceDraggable::BpExperienceDraggable(Own<BpExperienceRenderer> renderer)
    : connectedRenderer(std::move(renderer))
{
}

void BpExperienceDraggable::setNewDragPosition(const DragCoordinates& coordinates)
{
    // Only the picture moves during the drag. The position is stored on the drop, through
    // onPieceDropped.
    connectedRenderer->setPosition(coordinates.nonroundedIso);
}

void BpExperienceDraggable::triggerDragDrop(Vector2)
{
    connectedRenderer->inputParams.animationExtension->onPieceDropped(connectedRenderer);
}

void BpExperienceDraggable::triggerClick(DragState clickState)
{
    // Any other click state leaves the piece on the board.
    if (clickState == DragState::Click)
        connectedRenderer->inputParams.animationExtension->collectExperiencePiece(connectedRenderer);
}

void BpExperienceDraggable::triggerDropAndMoveBack()
{
    connectedRenderer->startBobbing();
}

}
