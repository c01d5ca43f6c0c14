#include "board/game/merge_mechanics_input_handler.h"

#include "backend/player/gathered_actions.h"
#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/merge_table.h"
#include "board/rules/controllers_extensions.h"
#include "board/rules/merge_rules.h"
#include "board/view/i_rendering_api.h"
#include "data/translations/translation.h"
#include "economy/records/currencies.h"
#include "world/feedback/merge_animations_logic.h"

namespace quarrytide {

// An item that is released over the board.
struct MergeMechanicsInputHandler::Drop {
    Own<MergeCell> fromCell; // The item's base cell.
    Own<MergeCellContent> content;
    MergePoint to;
    Own<MergeCell> toCell; // It is none off the board, and it may be part of a large item.

    MergePoint from() const { return fromCell->coordinates; }
    MergeSize size() const { return content->item->size; }
    std::vector<MergePoint> footprint() const { return MergeMechanics::getPartOfPoints(size(), to); }
};

void MergeMechanicsInputHandler::triggerDrop(MergePoint from, MergePoint to)
{
    const auto fromCell = gameRunner->getCell(from);
    if (!contentOf(fromCell)) return; // A task or a collection has taken the item during the drag.
    const Drop drop{fromCell, fromCell->content(), to, table().getCell(to)};
    const MergePoint baseTo = mergeMechanics().getBasePoint(to);
    animationsLogic().deselectTile(drop.content);

    const bool isOffLimits = mergeRules().isIgnoredCell(drop.toCell);
    if (isOffLimits && gameRunner->triggerFeatureProcessInvalidPointDrop(fromCell, drop.content, baseTo)) return;

    if (isDropBlocked(drop.from(), baseTo))
        showFlyBackNearestAnimation(drop, drop.from());
    else if (!drop.toCell)
        sendItemToPlaceOnBoard(drop);
    else if (isOffLimits || isFootprintEmpty(drop))
        showFlyBackNearestAnimation(drop, to); // The nearest cell is the target itself, if the item fits there.
    else if (!tryMergeItems(drop))
        dropOnItem(drop);
}

bool MergeMechanicsInputHandler::isFootprintEmpty(const Drop& drop) const
{
    return std::ranges::all_of(drop.footprint(), [this](MergePoint point) {
        const auto cell = table().getCell(point);
        return cell && !cell->content();
    });
}

// The item has met another one and has not merged.
void MergeMechanicsInputHandler::dropOnItem(const Drop& drop)
{
    const CustomMergeResult answer = gameRunner->triggerFeaturePerformCustomMerge(drop.fromCell, drop.toCell);
    if (enforcedMove) return flyBackAndSelect(drop);
    switch (answer) {
    case CustomMergeResult::Unknown:
        return trySwapItems(drop);
    case CustomMergeResult::FlyBackNearest:
        return showFlyBackNearestAnimation(drop, drop.to);
    case CustomMergeResult::DestroyContent:
        return mergeMechanics().removeCell(drop.fromCell, drop.toCell);
    case CustomMergeResult::FlyBack:
    case CustomMergeResult::DoNothing:
        return;
    }
}

// ---- Moving ----

// An item that was dropped off the board lands on the nearest free cell. The board is full if there is none but its
// own.
void MergeMechanicsInputHandler::sendItemToPlaceOnBoard(const Drop& drop)
{
    mergeMechanics().removeContent(drop.fromCell);
    const bool isBoardFull = !mergeMechanics().findNearestFreeCell(drop.to, drop.size(), {drop.from()});
    placeOnBoard(drop, isBoardFull ? nullptr : mergeMechanics().findNearestFreeCell(drop.to, drop.size()));
}

// Moves the item to the free cell nearest to the point. Its own cell counts as free.
void MergeMechanicsInputHandler::showFlyBackNearestAnimation(const Drop& drop, MergePoint point)
{
    if (drop.fromCell->content() != drop.content) return; // A feature has taken the item.
    mergeMechanics().removeContent(drop.fromCell);
    placeOnBoard(drop, mergeMechanics().findNearestFreeCell(point, drop.size()));
}

// Puts the lifted item down and ends the move. Without a target it goes back to where it was, which is no move.
void MergeMechanicsInputHandler::placeOnBoard(const Drop& drop, const Own<MergeCell>& target)
{
    if (!target) {
        showNotEnoughSpace(drop);
        return land(drop.content, drop.fromCell);
    }
    moveClickBlocks({{drop.from(), target->coordinates}});
    land(drop.content, target);
    mergeMechanics().makeCellSelected(target);
    mergeMechanics().onMoveMade(MergeMoveResult::createForCell(MoveType::CellDropItem, target));
}

void MergeMechanicsInputHandler::land(const Own<MergeCellContent>& content, const Own<MergeCell>& cell)
{
    mergeMechanics().putContent(cell, content);
    animationsLogic().showFlyAnimation(content, cell->coordinates);
}

void MergeMechanicsInputHandler::flyBackAndSelect(const Drop& drop)
{
    animationsLogic().showFlyAnimation(drop.content, drop.from());
    mergeMechanics().makeCellSelected(drop.fromCell);
}

void MergeMechanicsInputHandler::showNotEnoughSpace(const Drop& drop)
{
    gameRunner->renderingApi()->showNotEnoughSpace(gameRunner->getCellContentRendererDepth(drop.content));
}

// All blocks move at once, so that none is handed on from one item of a swap to the next.
void MergeMechanicsInputHandler::moveClickBlocks(const Ways& ways)
{
    for (MergePoint& blocked : blockedClickCellOnTutorial) {
        const auto way = std::ranges::find(ways, blocked, &Ways::value_type::first);
        if (way != ways.end()) blocked = way->second;
    }
}

// ---- Merging ----

bool MergeMechanicsInputHandler::tryMergeItems(const Drop& drop)
{
    if (!MergeRules::canMergeWith(drop.toCell->content())) return false;

    auto figure = findFigure(*drop.fromCell, drop.to);
    const Contents newContents =
        mergeMechanics().getMergeContent(drop.fromCell, drop.toCell, static_cast<int>(figure.size()));
    figure.push_back(drop.from());
    if (!newContents.empty() && mergeMechanics().isEnoughSpace(drop.to, figure, newContents)) {
        merge(drop, figure, newContents);
        return true;
    }
    if (!newContents.empty())
        showNotEnoughSpace(drop); // Without a word, merging would look broken.
    else if (drop.content->item->mergeConsumableType == MergeConsumableType::Crops)
        showMessageOver(drop.content, _("Press to collect!"));
    showFlyBackAnimation(drop);
    return false;
}

void MergeMechanicsInputHandler::merge(
    const Drop& drop, const std::vector<MergePoint>& figure, const Contents& newContents)
{
    MergeMechanics& mechanics = mergeMechanics();
    const int count = static_cast<int>(figure.size());
    // Rewards are paid for the items that rose a level, and a crown's own level says nothing about that.
    const auto source = MergeRules::isTapeItem(drop.content) ? drop.toCell->content() : drop.content;

    auto newCells = replaceFigure(drop, figure, newContents);
    if (count >= MergeMechanics::SECOND_MERGE_DIVISOR)
        animationsLogic().showMergeBonusAnimation(newContents.front(), Translation::_(_("Merge 5 BONUS!")), 0);

    {
        const GatheredActions rewards; // They are saved and announced together with the board.
        gameRunner->triggerFeatureOnNewContentCreated(source, newContents, RefererCategory::CreateItemOnBoard);
    }
    mechanics.makeCellSelected(drop.toCell);
    mechanics.checkForShapeShift(newContents);
    gameRunner->triggerFeatureChangeItemPhase(ItemPhaseType::ItemMerged, drop.toCell);
    const bool hasLaunchedBonus = gameRunner->triggerOnFlyBonusMergeMove(newContents, drop.toCell);

    mechanics.onMoveMade(MergeMoveResult::createForNewItems(MoveType::CellMerge, std::move(newCells), drop.to, count,
        MergeMechanics::getMergeCount(count), MergeMechanics::getExtraMergeCount(count), hasLaunchedBonus));
    ControllersExtensions::registerFireEvent(
        *gameRunner, TableEvent(TableEventType::ContentMerged, count, newContents.front()->item, drop.toCell));
    MergeMechanics::increaseAndSaveMergeCount();
}

// The figure's items fly into the target, and the new ones appear around it. The answer is the cells of the new ones.
std::vector<Own<MergeCell>> MergeMechanicsInputHandler::replaceFigure(
    const Drop& drop, const std::vector<MergePoint>& figure, const Contents& newContents)
{
    for (const MergePoint point : figure) mergeMechanics().destroyItem(table().getCell(point), drop.toCell);

    std::vector<Own<MergeCell>> newCells;
    for (const auto& content : newContents) {
        const auto cell = mergeMechanics().findNearestFreeCell(drop.to, content->item->size);
        mergeMechanics().putContent(cell, content);
        animationsLogic().createMergeResult(cell, cell->coordinates);
        newCells.push_back(cell);
    }
    return newCells;
}

void MergeMechanicsInputHandler::showFlyBackAnimation(const Drop& drop)
{
    const bool hitsFixedItem = std::ranges::any_of(getBaseLandingPoints(drop),
        [this](MergePoint point) { return !mergeRules().canMoveContent(table().getCell(point)); });
    flyBackAndSelect(drop);
    if (hitsFixedItem) animationsLogic().playBlockedItemSound();
}

// ---- Swapping ----

// The base points of the dragged item and of every item that it would cover, each once.
std::vector<MergePoint> MergeMechanicsInputHandler::getBaseLandingPoints(const Drop& drop) const
{
    std::vector<MergePoint> points{drop.from()};
    for (const MergePoint point : drop.footprint()) {
        const auto base = gameRunner->getCell(point);
        if (contentOf(base) && std::ranges::find(points, base->coordinates) == points.end())
            points.push_back(base->coordinates);
    }
    return points;
}

bool MergeMechanicsInputHandler::canDisplaceFootprint(const Drop& drop) const
{
    return std::ranges::all_of(drop.footprint(), [this](MergePoint point) {
        const auto cell = table().getCell(point);
        return cell && (!cell->content() || mergeRules().canMoveContent(cell));
    });
}

void MergeMechanicsInputHandler::trySwapItems(const Drop& drop)
{
    const auto points = getBaseLandingPoints(drop);
    Contents contents;
    for (const MergePoint point : points) contents.push_back(table().getCell(point)->content());

    if (canDisplaceFootprint(drop) && mergeMechanics().isEnoughSpace(drop.to, points, contents))
        return swap(drop, points, contents);

    if (mergeRules().canMoveContent(drop.toCell))
        flyBackAndSelect(drop);
    else
        showFlyBackNearestAnimation(drop, drop.to);
    showNotEnoughSpace(drop);
}

// The dragged item lands first, and those that it displaces take the next nearest cells.
void MergeMechanicsInputHandler::swap(const Drop& drop, const std::vector<MergePoint>& points, const Contents& contents)
{
    for (const MergePoint point : points) mergeMechanics().removeContent(table().getCell(point));
    Ways ways;
    for (size_t i = 0; i < contents.size(); ++i) {
        const auto cell = mergeMechanics().findNearestFreeCell(drop.to, contents[i]->item->size);
        land(contents[i], cell);
        ways.emplace_back(points[i], cell->coordinates);
    }
    moveClickBlocks(ways);
    animationsLogic().playSwapSound();
    mergeMechanics().makeCellSelected(drop.toCell);
    mergeMechanics().onMoveMade(MergeMoveResult::createForCell(MoveType::CellSwapTo, drop.toCell));
}

}
