/*
 * Shows on the board what is selected, marked for removal or being dragged. Most calls find the
 * renderer of a cell or its content with viewOf() and leave the animation to it, skipping content
 * that has none. The selected cell is marked differently: one marker object, shared by the whole
 * table, is moved from cell to cell and hidden again.
 */
#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/merge_table.h"
#include "board/rules/merge_rules.h"
#include "board/view/i_rendering_api.h"
#include "engine/ui/sprite.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/table_content_renderer.h"
#include "world/board_view/table_rendering_info.h"
#include "world/feedback/merge_animations_logic.h"
#include "world/feedback/merge_vibrations.h"

namespace quarrytide {

namespace {
// Shared by showRemoveSelection() and setElementRemoveMode(), so both show the same look for the
// same answer.
MergeItemAnimationType removeLook(bool canRemove)
{
    return canRemove ? MergeItemAnimationType::RemoveModeCanRemove : MergeItemAnimationType::RemoveModeNoRemoval;
}
}

// ---- Selecting ------------------------------------------------------------------------------------------------------

void MergeAnimationsLogic::setCellSelectionPoint(const Own<MergeCell>& cell)
{
    // One marker serves the whole table, so placing it on a cell takes it away from the last one.
    const auto marker = tableRenderer().activeCellSprite;
    if (!marker) return;
    marker->object()->setActive(true);
    marker->object()->setLocalPosition(
        tableRenderer().renderingApi->tableRenderingInfo().pointToPoint(cell->coordinates));
}

void MergeAnimationsLogic::hideSelectedCell()
{
    if (const auto marker = tableRenderer().activeCellSprite) marker->object()->setActive(false);
}

void MergeAnimationsLogic::removeCellSelection()
{
    hideSelectedCell();
}

void MergeAnimationsLogic::showSelectionAnimation(const Own<MergeCell>& cell)
{
    const auto view = viewOf(cell);
    if (!view) return;
    view->showSelectedAnimation();
    // Only an item that can be consumed, in a cell that isn't blocked, gives the vibration; the
    // animation above plays for others too. The content is read without a null test, which relies
    // on a cell with a renderer having content.
    if (MergeRules::canConsumeItem(cell->content()->item) && !mergeRules().isBlockedContent(cell))
        MergeVibrations::playVibration(MergeVibrationType::SelectedCell);
}

void MergeAnimationsLogic::showTileSelection(const Own<MergeCellContent>& content, bool canDrop)
{
    const auto view = viewOf(content);
    if (!view) return;
    if (canDrop) {
        // Here the item can come before the frame: the normal look that making the frame gives the
        // item is the one wanted.
        view->activeCellItemPlayAnimation(MergeItemAnimationType::ShowSelectedTileNormal);
        view->selectedTileItemPlayAnimation(MergeItemAnimationType::ShowSelectedTileNormal);
    } else {
        // The frame comes first: making it gives the item its normal look.
        view->selectedTileItemPlayAnimation(MergeItemAnimationType::ShowSelectedTileError);
        view->activeCellItemPlayAnimation(MergeItemAnimationType::ShowSelectedTileError);
    }
}

void MergeAnimationsLogic::deselectTile(const Own<MergeCellContent>& content)
{
    if (const auto view = viewOf(content)) view->deselectTile();
}

// ---- The remove tool ------------------------------------------------------------------------------------------------

void MergeAnimationsLogic::showRemoveSelection(const Own<MergeCellContent>& content, bool canRemove)
{
    if (const auto view = viewOf(content)) view->selectedTileItemPlayAnimation(removeLook(canRemove));
}

void MergeAnimationsLogic::setElementRemoveMode(const Own<MergeCellContent>& content, RemoveMode mode)
{
    // Every mode except NotRemovable gets the look of an item that can be removed.
    play(content, removeLook(mode != RemoveMode::NotRemovable));
}

// ---- Dragging -------------------------------------------------------------------------------------------------------

void MergeAnimationsLogic::showMergeDirection(
    const Own<MergeCellContent>& content, const Own<MergeCellContent>& initiator, MergePoint toPoint)
{
    const auto view = viewOf(content);
    if (!view) return;
    // The view is refreshed from the cell at its own coordinates first, so the direction isn't
    // shown on outdated content.
    view->updateContentRenderer(table().getCell(view->cellCoordinates));
    // The target cell and the initiator may have no renderer; the results are passed on without a
    // test here.
    view->showMergeDirection(viewOf(gameRunner->getCell(toPoint)), toPoint, viewOf(initiator));
}

void MergeAnimationsLogic::showFlyAnimation(const Own<MergeCellContent>& content, MergePoint toPoint)
{
    const auto view = viewOf(content);
    if (!view) return;
    if (MergeRules::hasPopUpLogic(content)) view->updateItemPointerCoordinates();
    view->flyAndAttach(tableRenderer().getDragCoordinates(toPoint));
}

// The cell is taken by value, so the coroutine keeps its own hold on it while suspended; a
// reference could outlive the caller's object. Without a renderer the task ends at once and
// endAnimation isn't played.
Task<> MergeAnimationsLogic::showFlyWithTrail(
    Own<MergeCell> cell, MergePoint toCell, float speedMultiplier, MergeItemAnimationType endAnimation)
{
    const auto view = viewOf(cell);
    if (!view) co_return;
    co_await view->showProductionAnimation(tableRenderer().getDragCoordinates(toCell), speedMultiplier, {endAnimation});
}

void MergeAnimationsLogic::transferToPanel(const Own<MergeCellContent>& content, ZDepth depth)
{
    if (const auto view = viewOf(content)) view->transferToPanel(depth);
}

}
