/*
 * Looks up where an item lies on the board and which move a lesson can ask for with it. The
 * searches share one path: the board is counted anew, the places are sorted by their distance from
 * a centre, and then cells or pairs of cells are picked from that order. Whether a pair makes a
 * move is for the input handler to say. Nothing is kept between calls.
 */
#include "tutorials/board/merge_tutorial_utilities.h"

#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_mechanics_input_handler.h"
#include "board/model/merge_item.h"
#include "board/model/merge_table.h"
#include "board/rules/merge_rules.h"
#include "board/tables/items_on_table.h"

#include <algorithm>

namespace quarrytide {

// ---- Items ----------------------------------------------------------------------------------------------------------

// Lessons may go on in the middle of a move, when the table controller still has the board from before it.
std::vector<MergePoint> MergeTutorialUtilities::locationsOf(const MergeItem* item) const
{
    // No item counts as an item that isn't on the board: the callers then give no cell, a count of
    // 0 or no move.
    if (!item) return {};
    ItemsOnTable items;
    items.update(table(), mergeRules());
    return items.locationsOf(item->serializeId());
}

std::vector<MergePoint> MergeTutorialUtilities::locationsByDistance(MergePoint centerPoint, const MergeItem* item) const
{
    auto locations = locationsOf(item);
    // The distance is the straight line: 3 across and 4 down is 5. Places equally far away keep
    // the order in which they were found.
    std::ranges::stable_sort(locations, {}, [&](MergePoint point) { return Vector2(point - centerPoint).length(); });
    return locations;
}

Own<MergeCell> MergeTutorialUtilities::findNearestCellWithItem(MergePoint centerPoint, const MergeItem* item) const
{
    const auto locations = locationsByDistance(centerPoint, item);
    return locations.empty() ? nullptr : gameRunner->getCell(locations.front());
}

int MergeTutorialUtilities::findItemsCountOfNearestCells(const MergeItem* item) const
{
    return static_cast<int>(locationsOf(item).size());
}

auto MergeTutorialUtilities::findBatchOfNearestCellsWithItem(
    MergePoint centerPoint, const MergeItem* item, int batchSize) const -> std::optional<Cells>
{
    auto locations = locationsByDistance(centerPoint, item);
    if (locations.empty()) return std::nullopt;
    // From distances 1, 2 and 5, a batch of two takes those at 5 and 2.
    std::ranges::reverse(locations);

    Cells batch;
    for (const MergePoint point : locations) {
        if (std::ssize(batch) >= batchSize) break;
        const auto cell = gameRunner->getCell(point);
        // A cell that is passed over doesn't use up the batch. So the batch may be short or even
        // empty, which differs from the nullopt for an item that is nowhere.
        if (contentOf(cell) && !mergeRules().isBlockedContent(cell)) batch.push_back(cell);
    }
    return batch;
}

// ---- Moves ----------------------------------------------------------------------------------------------------------

std::optional<GameMoveInfo> MergeTutorialUtilities::getGameMove(MergePoint centerPoint, const MergeItem* moveItem,
    int minMergedItems, const Own<MergeCell>& forSpecificCell, bool onlyAPointAllowed) const
{
    const auto locations = locationsByDistance(centerPoint, moveItem);
    if (std::ssize(locations) < minMergedItems) return std::nullopt;

    // The first pair that fits wins, so a near start counts for more than a near target.
    for (const MergePoint from : forSpecificCell ? std::vector{forSpecificCell->coordinates} : locations)
        for (const MergePoint to : locations) {
            auto move = gameRunner->mechanicsInputHandler->getMergeMoveInfo(from, to, onlyAPointAllowed);
            // mergeWith leaves out the dragged item: a merge of 3 needs 2 others there.
            if (move && std::ssize(move->mergeWith) >= minMergedItems - 1) return move;
        }
    return std::nullopt;
}

std::optional<GameMoveInfo> MergeTutorialUtilities::getGameMoveForContentInteraction(MergePoint cell,
    bool blockItemSecondClickInteraction, std::vector<MergePoint> alsoAllowedPoints, bool pendingContentEnforce) const
{
    // The handler takes pendingContentEnforce before the points, unlike this method. Two flags
    // mixed up would still compile.
    return gameRunner->mechanicsInputHandler->getMoveForContentInteraction(
        cell, blockItemSecondClickInteraction, pendingContentEnforce, std::move(alsoAllowedPoints));
}

// ---- Points ---------------------------------------------------------------------------------------------------------

std::vector<MergePoint> MergeTutorialUtilities::getAllPointsForCell(const Own<MergeCell>& cell)
{
    // The cell must have content, since it is used without a check.
    return MergeMechanics::getPartOfPoints(cell->content()->item->size, cell->coordinates);
}

MergePoint3 MergeTutorialUtilities::getIsoPoint(MergePoint point) const
{
    // A point for which the table has no position is given height 0.
    return table().getCellPosition(point).value_or(MergePoint3(point.x, point.y, 0));
}

}
