/*
 * Turns the steps of a touch into calls on the flying object. A change of drag state stops it, a
 * drag sets its position and a drop lets it fly on, while a click goes to the game runner.
 */
#include "features/fly_bonus/fly_bonus_draggable_node.h"

#include "board/game/merge_game_runner.h"
#include "features/fly_bonus/fly_bonus_renderer.h"

#include <utility>

namespace quarrytide {

FlyBonusDraggableNode::FlyBonusDraggableNode(Ref<MergeGameRunner> gameRunner, Ref<FlyBonusRenderer> renderer)
    : gameRunner(gameRunner)
    , connectedRenderer(renderer)
{
}

// destroyBonus clears the widget at once, while the object itself may live a little longer, so
// both are checked.
bool FlyBonusDraggableNode::isStillThere() const
{
    return connectedRenderer && connectedRenderer->itemWidget;
}

void FlyBonusDraggableNode::setDragState(DragState dragState)
{
    // Only a real change of state stops the object, so a repeated state doesn't restart its
    // jiggle.
    if (std::exchange(state, dragState) != dragState && isStillThere()) connectedRenderer->stopSelfMovement();
}

void FlyBonusDraggableNode::setNewDragPosition(const DragCoordinates& coordinates)
{
    if (isStillThere()) connectedRenderer->setPosition(coordinates.nonroundedIso);
}

void FlyBonusDraggableNode::triggerClick(DragState clickState)
{
    if (clickState == DragState::Click && isStillThere())
        gameRunner->triggerOnFlyBonusClick(connectedRenderer, connectedRenderer->flyBonusType);
}

void FlyBonusDraggableNode::triggerDropAndMoveBack()
{
    if (isStillThere()) connectedRenderer->resumeSelfMovement();
}

}
