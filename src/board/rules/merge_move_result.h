#pragma once

#include "board/model/merge_point.h"
#include "board/rules/move_type.h"
#include "engine/core/object.h"

namespace quarrytide {

struct MergeCell;
struct MergeCellContent;
struct MergeItem;

// What a move has done. Tasks, tutorials, features and offers all learn about the board from it. Only the type is
// always set.
struct MergeMoveResult {
    MoveType moveType = MoveType::Unknown;
    // The cells that received new contents. After a merge, those of the next level come first.
    std::vector<Own<MergeCell>> newItemsProduced;

    // The cell that the move acted on, and what it held at that moment.
    Own<MergeCell> lastCell;
    Own<MergeCellContent> lastContent;
    const MergeItem* lastItem = nullptr;

    // Only a merge sets these.
    int mergeFigurePoints = 0; // How many items it took.
    int mergeCount = 0; // How many merges of three it counts for.
    int extraMergeCount = 0; // How many merges of five it counts for.
    bool extraObjectSpawnResult = false; // It launched an extra object.
    MergePoint mergePointTo; // Where the dragged item was dropped.

    MergeMoveResult() = default;
    explicit MergeMoveResult(MoveType type)
        : moveType(type)
    {
    }

    // The result names the content that the cell shows, and that content's item unless another one was touched.
    static MergeMoveResult createForCell(
        MoveType type, const Own<MergeCell>& lastCell, const MergeItem* touchedItem = nullptr);
    // The result names this content, which may have left the cell already.
    static MergeMoveResult createForCell(
        MoveType type, const Own<MergeCell>& lastCell, const Own<MergeCellContent>& content);
    static MergeMoveResult createForNewItems(MoveType type, std::vector<Own<MergeCell>> newItems,
        MergePoint mergePointTo = {}, int mergeFigurePoints = 0, int mergeCount = 0, int extraMergeCount = 0,
        bool extraObjectSpawnResult = false);
};

}
