/*
 * Supplies the pieces that building lessons share: a query for a fitting building on the board, a
 * search for the nearest one, and a complete click step. secureClick chains them: it finds the
 * cell, enforces the tap, masks and focuses the building, then waits under an arrow.
 */
#include "tutorials/features/building_tutorial.h"

#include "board/game/merge_game_runner.h"
#include "board/model/merge_cell.h"
#include "board/model/merge_item.h"
#include "board/tables/i_merge_table_controller.h"
#include "tutorials/board/merge_tutorial_utilities.h"
#include "tutorials/board/tutorial_merge_map.h"

namespace quarrytide {

bool BuildingTutorial::standsOnBoard(
    MergeGameRunner& runner, const MergeItem* building, const std::function<bool(const Cell&)>& condition)
{
    // Null cells and empty ones are dropped first, so a condition may use content() without
    // testing it.
    const auto fits = [&](MergePoint point) {
        const Cell cell = runner.getCell(point);
        return cell && cell->content() && condition(cell);
    };
    return runner.tableController->getItemsCountWithMatchingConditions(building->serializeId(), fits) > 0;
}

void BuildingTutorial::onStart()
{
    takeOverScene();
    appendMessages();
}

auto BuildingTutorial::findBuilding(const MergeItem* building) -> Cell
{
    return utilities().findNearestCellWithItem(initialPoint, building);
}

std::optional<GameMoveInfo> BuildingTutorial::enforceClick(const Cell& cell)
{
    auto move = cell ? utilities().getGameMoveForContentInteraction(cell->coordinates, true) : std::nullopt;
    if (move)
        mergeMap().enforceMove(stepContext(), *move);
    else
        skipForLackOfMove();
    return move;
}

void BuildingTutorial::activateBuilding(const Cell& cell)
{
    // A large building covers several points, so each of them is activated, not just the cell's
    // own coordinates.
    for (const MergePoint point : MergeTutorialUtilities::getAllPointsForCell(cell))
        mergeMap().activateCell(stepContext(), point);
}

Task<> BuildingTutorial::secureClick(const MergeItem* building, MaskSize maskSize, Vector2 cameraOffset)
{
    const Cell cell = findBuilding(building);
    const auto move = enforceClick(cell);
    // enforceClick has already asked for the skip when there is no move, so returning is enough.
    if (!move) co_return;
    // This takes context() where the calls around it take stepContext(), because the mask has to
    // outlast the step.
    mergeMap().showMaskForClick(context(), cell, maskSize);
    co_await inStep(mergeMap().focusCameraOnMove(move, cameraOffset));

    activateBuilding(cell);
    const auto result = co_await inStep(
        mergeMap().itemArrow(cell, MoveType::CellClicked, stepContext(), {.type = ArrowType::ItemWithoutPointer}));
    if (isMergeResultValid(result, MoveType::CellClicked, nullptr))
        moveToNextStep();
    else
        skip();
}

}
