/*
 * Fills in the report on a move. The two createForCell() forms share one path: the first looks up
 * the cell's content and hands it to the second. Without a content the item is null.
 */
#include "board/rules/merge_move_result.h"

#include "board/model/merge_cell.h"

namespace quarrytide {

MergeMoveResult MergeMoveResult::createForCell(
    MoveType type, const Own<MergeCell>& lastCell, const MergeItem* touchedItem)
{
    MergeMoveResult result = createForCell(type, lastCell, lastCell ? lastCell->content() : Own<MergeCellContent>());
    // Replaces the item alone; lastContent remains what the cell holds, so the two can differ.
    if (touchedItem) result.lastItem = touchedItem;
    return result;
}

MergeMoveResult MergeMoveResult::createForCell(
    MoveType type, const Own<MergeCell>& lastCell, const Own<MergeCellContent>& content)
{
    MergeMoveResult result(type);
    result.lastCell = lastCell;
    result.lastContent = content;
    result.lastItem = content ? content->item : nullptr;
    return result;
}

MergeMoveResult MergeMoveResult::createForNewItems(MoveType type, std::vector<Own<MergeCell>> newItems,
    MergePoint mergePointTo, int mergeFigurePoints, int mergeCount, int extraMergeCount, bool extraObjectSpawnResult)
{
    // lastCell, lastContent and lastItem stay empty here.
    MergeMoveResult result(type);
    result.newItemsProduced = std::move(newItems);
    result.mergePointTo = mergePointTo;
    result.mergeFigurePoints = mergeFigurePoints;
    result.mergeCount = mergeCount;
    result.extraMergeCount = extraMergeCount;
    result.extraObjectSpawnResult = extraObjectSpawnResult;
    return result;
}

}
