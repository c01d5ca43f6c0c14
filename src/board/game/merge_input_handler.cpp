/*
 * Carries a touch from its start to its release. startInteraction makes a DraggableNode, and its
 * starting point then tells the click, drag and drop steps which item is meant. allowInput and the
 * list behind isValidPoint are read anew at each step that uses them, so a gesture that began
 * while allowed may still be refused at its end. Clicks, drags and drops go to the mechanics'
 * input handler, and releases over fog or clouds go to cloudsLogic.
 */
#include "board/game/merge_input_handler.h"

#include "board/game/content_of.h"
#include "board/game/merge_clouds_logic.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_mechanics_input_handler.h"
#include "board/model/merge_table.h"
#include "board/rules/merge_rules.h"
#include "world/feedback/merge_animations_logic.h"
#include "world/iso/merge_user_input.h"

namespace quarrytide {

Ref<TableContentRenderer> MergeInputHandler::tableRenderer() const
{
    return gameRunner->tableRenderer();
}

MergeMechanicsInputHandler& MergeInputHandler::mechanicsInputHandler() const
{
    return *gameRunner->mechanicsInputHandler;
}

bool MergeInputHandler::isTouchActive() const
{
    // Needs setUserInput to have been called on the runner first.
    return gameRunner->userInput->isTouchActive();
}

bool MergeInputHandler::isValidPoint(MergePoint point) const
{
    // No list and an empty list are opposites: without a list every point is valid, with an empty
    // one none is.
    return !onlyClickPoints || std::ranges::find(*onlyClickPoints, point) != onlyClickPoints->end();
}

bool MergeInputHandler::isEmptyCell(MergePoint point) const
{
    return !contentOf(table().getCell(point)) || mergeRules().isIgnoredPoint(point);
}

bool MergeInputHandler::canDragOnNotMovableItem(MergePoint point) const
{
    const auto content = contentOf(table().getCell(point));
    // True for an empty cell too, and false only where an item lies that may be moved.
    return !content || !content->item->allowMoving;
}

Own<DraggableNode> MergeInputHandler::startInteraction(Vector2 position, Ref<CellContentRenderer> renderer)
{
    const MergePoint point = MergePoint::floorToInt(position);
    // An empty result tells the caller that no touch has begun.
    if (!allowInput || !isValidPoint(point)) return {};
    const auto cell = table().getCell(point);
    if (!contentOf(cell)) return {};
    if (!renderer) renderer = gameRunner->getCellContentRenderer(cell->content());
    // An item that can't be moved still gets a node, since it may be clicked. The last argument
    // carries whether it can be moved.
    return make<DraggableNode>(renderer, this, point, mergeRules().canMoveContent(cell));
}

void MergeInputHandler::triggerClick(const DraggableNode& node, DragState state)
{
    const MergePoint point = node.startingPoint;
    // Checked again although startInteraction did so, because the input or the list may have
    // changed between touch and release.
    if (!allowInput || !isValidPoint(point)) return;
    switch (state) {
    case DragState::Click:
        return mechanicsInputHandler().triggerClick(point);
    case DragState::DoubleClickOnEmpty:
        return mechanicsInputHandler().triggerDoubleEmptyClick(point);
    // A drag isn't finished here but by triggerDrop.
    case DragState::None:
    case DragState::Drag:
        return;
    }
}

void MergeInputHandler::onDragStart()
{
    if (!allowInput) return;
    // Set before the mechanics are told, so that whatever onDragStart sets off already sees an
    // active drag.
    isDragActive.setValue(true);
    mergeMechanics().onDragStart();
}

void MergeInputHandler::onDrag(const DraggableNode& node, Vector2 position)
{
    // The point under the finger isn't held against the list of allowed points during the drag.
    // Only the drop is.
    if (allowInput && node.contentRenderer)
        mechanicsInputHandler().triggerDrag(node.startingPoint, MergePoint::floorToInt(position));
}

void MergeInputHandler::triggerDrop(const DraggableNode& node, Vector2 position)
{
    if (allowInput)
        triggerTableDrop(node, position);
    else
        returnView(node);
}

// The input was switched off in the middle of the drag. No move is made, but the item can't stay in the air.
void MergeInputHandler::returnView(const DraggableNode& node)
{
    // The cell is read again because the item may have left it during the drag, and then nothing
    // has to fly back.
    const auto cell = gameRunner->getCell(node.startingPoint);
    if (!contentOf(cell)) return;
    animationsLogic().deselectTile(cell->content());
    animationsLogic().showFlyAnimation(cell->content(), cell->coordinates);
}

void MergeInputHandler::triggerTableDrop(const DraggableNode& node, Vector2 position)
{
    const MergePoint to = MergePoint::floorToInt(position);
    // A drop on a forbidden point is turned into a drop of the item on its own place.
    if (isValidPoint(to))
        mechanicsInputHandler().triggerDrop(node.startingPoint, to);
    else
        moveBack(node);
}

// A large item may have been picked up by any of its cells, and a drop on another than its base cell would shift it.
void MergeInputHandler::moveBack(const DraggableNode& node)
{
    // If an item with its base at (4, 4) was picked up by its cell (5, 5), the drop goes from (4,
    // 4) to (4, 4) and the item stays where it was.
    const MergePoint home = mergeMechanics().getBasePoint(node.startingPoint);
    mechanicsInputHandler().triggerDrop(home, home);
}

void MergeInputHandler::onDragEnd()
{
    // Doesn't ask allowInput, so the flag is cleared even if the input was switched off during the
    // drag.
    isDragActive.setValue(false);
}

bool MergeInputHandler::triggerDropInPopUp(const std::vector<RayHit>& hits)
{
    return mechanicsInputHandler().triggerDropOnPopUp(hits);
}

bool MergeInputHandler::triggerDropFogDestruction(const std::vector<RayHit>& hits)
{
    return gameRunner->cloudsLogic->triggerDropFogDestruction(hits);
}

void MergeInputHandler::triggerDropInCloud(std::optional<Vector2> position)
{
    gameRunner->cloudsLogic->triggerDropInCloud(position, mechanicsInputHandler().enforcedMove);
}

void MergeInputHandler::triggerDropInEmptyCell()
{
    mechanicsInputHandler().triggerDropOnEmptyCell();
}

void MergeInputHandler::triggerDropWithoutItem(MergePoint point)
{
    // Only the list of points limits the remove tool here; allowInput isn't asked.
    if (isValidPoint(point)) mergeMechanics().tryToRemoveItem(point);
}

void MergeInputHandler::deleteActiveCell()
{
    mergeMechanics().deleteActiveCell();
}

void MergeInputHandler::onUpdate()
{
    gameRunner->onUpdate();
}

}
