#pragma once

#include "board/game/board_logic.h"
#include "board/game/game_move_info.h"

#include <optional>

namespace quarrytide {

// Finds the items and the moves that tutorials point at. Items that are blocked or lie under fog are never found.
class MergeTutorialUtilities final : public BoardLogic {
public:
    using BoardLogic::BoardLogic;
    using Cells = std::vector<Own<MergeCell>>;

    Own<MergeCell> findNearestCellWithItem(MergePoint centerPoint, const MergeItem* item) const; // May be none.
    int findItemsCountOfNearestCells(const MergeItem* item) const; // Counts the item on the whole board.
    // At most batchSize cells, the farthest first. None when the item isn't on the board.
    std::optional<Cells> findBatchOfNearestCellsWithItem(
        MergePoint centerPoint, const MergeItem* item, int batchSize) const;

    // The nearest merge of at least so many items. With forSpecificCell, that cell's item is the one to drag.
    std::optional<GameMoveInfo> getGameMove(MergePoint centerPoint, const MergeItem* moveItem, int minMergedItems,
        const Own<MergeCell>& forSpecificCell, bool onlyAPointAllowed) const;
    // The move that touches the item on a cell. None when there is nothing to touch.
    std::optional<GameMoveInfo> getGameMoveForContentInteraction(MergePoint cell,
        bool blockItemSecondClickInteraction = false, std::vector<MergePoint> alsoAllowedPoints = {},
        bool pendingContentEnforce = false) const;

    static std::vector<MergePoint> getAllPointsForCell(const Own<MergeCell>& cell); // Those that its item covers.
    MergePoint3 getIsoPoint(MergePoint point) const; // The point with the height of its tile.

private:
    std::vector<MergePoint> locationsOf(const MergeItem* item) const;
    std::vector<MergePoint> locationsByDistance(MergePoint centerPoint, const MergeItem* item) const;
};

}
