/*
 * Turns taps and drags into selections, feature calls and previews, and keeps what tutorials
 * impose: one enforced move and a list of cells closed to clicks. A tap runs from triggerClick()
 * through triggerSecondClick(), which asks the tutorials' rules before it selects anything or
 * tells a feature. A drag is only previewed here: getMergeMoveInfo() works out whether a merge
 * would result, and isDropBlocked() whether the tutorial permits it. Both answer questions and
 * leave the board alone.
 */
#include "board/game/merge_mechanics_input_handler.h"

#include "board/game/content_of.h"
#include "board/game/core_extension.h"
#include "board/game/merge_find_figures.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/rules/merge_rules.h"
#include "board/view/i_rendering_api.h"
#include "board/view/pointer_button_click_handler.h"
#include "data/translations/translation.h"
#include "engine/input/collider.h"
#include "world/feedback/merge_animations_logic.h"
#include "world/feedback/merge_hint_logic.h"
#include "world/feedback/merge_vibrations.h"

namespace quarrytide {

// ---- Taps ----

void MergeMechanicsInputHandler::triggerClick(MergePoint point)
{
    const auto cell = gameRunner->getCell(point);
    gameRunner->mergeHint->destroyArrow();
    const auto content = contentOf(cell);
    // Comes before the test of the enforced move, so a tap on an empty cell deselects even while a
    // tutorial imposes one.
    if (!content) return mergeMechanics().hideSelectedCell();
    if (enforcedMove && !enforcedMove->involves(cell->coordinates)) return;
    // Only BlockedVisible ends in the message below; with any other layer, or none, the tap goes
    // on.
    if (content->blockingLayers != BlockingLayerType::BlockedVisible) return triggerSecondClick(cell);

    showMessageOver(content, _("Unblock nearby objects first"));
    animationsLogic().showSelectionAnimation(cell);
}

void MergeMechanicsInputHandler::triggerSecondClick(const Own<MergeCell>& cell)
{
    // Has to be read before the cell is selected two lines down, or every first tap would be
    // reported as a second one.
    const auto type = mergeMechanics().isSelectedCell(cell) ? CellClickType::Second : CellClickType::First;
    // A refused tap neither selects the cell nor reaches a feature.
    if (!baseLogicForTriggerSecondClick(cell)) return;
    if (!mergeMechanics().isSelectedCell(cell)) mergeMechanics().makeCellSelected(cell);
    gameRunner->triggerFeatureOnCellClick(cell, type, gameRunner->getCellContentRenderer(cell->content()));
    animationsLogic().showSelectionAnimation(cell);
}

// Whether the tutorials let a tap on this cell through.
bool MergeMechanicsInputHandler::baseLogicForTriggerSecondClick(const Own<MergeCell>& cell)
{
    // The enforced move can refuse taps on the whole board, the list only on its own cells.
    const bool isRefused =
        (enforcedMove && enforcedMove->blockSecondClickInteractions) || containBlockedForClickCells(cell->coordinates);
    // Tutorials hear of each refused tap, but of an accepted one only on request. The verdict is
    // stored beforehand, so whatever a tutorial changes in response counts from the next tap on.
    if (isRefused || notifyAboutCellsClicks)
        gameRunner->refreshTutorials(MergeMoveResult::createForCell(MoveType::CellClicked, cell));
    return !isRefused;
}

void MergeMechanicsInputHandler::triggerDoubleEmptyClick(MergePoint point)
{
    if (const auto core = gameRunner->getLogicExtension<CoreExtension>(FeatureId::Core)) core->onCellDoubleEmptyClick();
}

void MergeMechanicsInputHandler::triggerPointerClick(MergePoint coordinates, Ref<CellContentRenderer> contentRenderer)
{
    // Goes straight to the features: a pointer's tap neither selects the cell nor consults the
    // enforced move or the closed cells.
    gameRunner->triggerFeatureOnCellClick(gameRunner->getCell(coordinates), CellClickType::Pointer, contentRenderer);
}

void MergeMechanicsInputHandler::triggerDropOnEmptyCell()
{
    mergeMechanics().hideSelectedCell();
}

bool MergeMechanicsInputHandler::triggerDropOnPopUp(const std::vector<RayHit>& hits)
{
    const auto button = PointerButtonClickHandler::topmostOf(hits);
    // Of all the hits only the topmost button is clicked. False tells the caller that no button
    // took the drop.
    if (!button) return false;
    button->onClick.Invoke();
    MergeVibrations::playVibration(MergeVibrationType::OnPointerClick);
    return true;
}

void MergeMechanicsInputHandler::showMessageOver(const Own<MergeCellContent>& content, TranslationKey message)
{
    gameRunner->renderingApi()->showMessage(Translation::_(message), gameRunner->getCellContentRendererDepth(content));
}

// ---- The preview of a drag ----

void MergeMechanicsInputHandler::triggerDrag(MergePoint from, MergePoint to)
{
    gameRunner->mergeHint->destroyArrow();
    const MergePoint baseFrom = mergeMechanics().getBasePoint(from);
    const MergePoint baseTo = mergeMechanics().getBasePoint(to);
    // The target is passed as it was pointed at, because pointB keeps that very cell. The
    // tutorial's test below compares base cells instead.
    const auto move = getMergeMoveInfo(baseFrom, to, true);
    if (move && !isDropBlocked(baseFrom, baseTo)) return showMoveHint(*move);

    // Without a permitted merge only the dragged item is marked. Its own place always counts as a
    // possible drop, and elsewhere the fog alone decides, so an occupied cell is no obstacle here.
    const bool canDrop = baseFrom == baseTo || !mergeRules().isIgnoredCell(gameRunner->getCell(baseTo));
    if (const auto dragged = contentOf(gameRunner->getCell(baseFrom)))
        animationsLogic().showTileSelection(dragged, canDrop);
}

void MergeMechanicsInputHandler::showMoveHint(const GameMoveInfo& moveInfo)
{
    const auto dragged = contentOf(gameRunner->getCell(moveInfo.pointA));
    if (!dragged) return;
    // Each partner gets both a direction and a mark. A point whose content has gone is passed
    // over.
    for (const MergePoint point : moveInfo.mergeWith) {
        const auto partner = contentOf(gameRunner->getCell(point));
        if (!partner) continue;
        animationsLogic().showMergeDirection(partner, dragged, moveInfo.pointB);
        animationsLogic().showTileSelection(partner, true);
    }
    animationsLogic().showTileSelection(dragged, true);
}

// The items that would merge with one that is dragged from this base cell to that point, without the dragged one.
std::vector<MergePoint> MergeMechanicsInputHandler::findFigure(const MergeCell& fromCell, MergePoint to) const
{
    // The cell must hold content. The item's own cells are handed over so that the search does not
    // count it at the place it is being dragged from.
    const auto ownCells = MergeMechanics::getPartOfPoints(fromCell.content()->item->size, fromCell.coordinates);
    return gameRunner->mergeFindFigures->getBasePoints(to, ownCells);
}

// ---- What tutorials impose ----

std::optional<GameMoveInfo> MergeMechanicsInputHandler::getMergeMoveInfo(
    MergePoint from, MergePoint to, bool onlyAPoint) const
{
    const auto fromCell = gameRunner->getCell(from);
    const auto toCell = gameRunner->getCell(to);
    // Nothing merges with itself, and an empty start has nothing to drag. findFigure() relies on
    // this test, since it reads the content unchecked.
    if (fromCell == toCell || !contentOf(fromCell)) return std::nullopt;
    if (mergeRules().isIgnoredCell(toCell) || !MergeRules::canMergeWith(toCell->content())) return std::nullopt;

    auto figure = findFigure(*fromCell, toCell->coordinates);
    // The size leaves out the dragged item: two equal items at the target give 2, and with the
    // dragged one they make a merge of three. An empty result means that there is no merge, for
    // example because the board already holds the hero it would yield.
    if (mergeMechanics().getMergeContent(fromCell, toCell, static_cast<int>(figure.size())).empty())
        return std::nullopt;
    // pointA becomes the coordinates of the cell found, while pointB stays as the caller gave it.
    return GameMoveInfo{.pointA = fromCell->coordinates,
        .onlyAPointIsAllowed = onlyAPoint,
        .pointB = to,
        .mergeWith = std::move(figure)};
}

std::optional<GameMoveInfo> MergeMechanicsInputHandler::getMoveForContentInteraction(MergePoint contentBase,
    bool blockItemSecondClick, bool moveForPendingContent, std::vector<MergePoint> alsoAllowedPoints) const
{
    GameMoveInfo move{.pointA = contentBase,
        .blockSecondClickInteractions = blockItemSecondClick,
        .moveForPendingContent = moveForPendingContent};
    // Pending content is not looked up on the board, so the point is taken as given, and the
    // additional points are not used.
    if (moveForPendingContent) return move;

    const auto cell = gameRunner->getCell(contentBase);
    if (mergeRules().isIgnoredCell(cell) || !cell->content()) return std::nullopt;
    move.pointA = cell->coordinates;
    // This move is no merge; the field for merge partners carries the other points that the
    // tutorial allows.
    move.mergeWith = std::move(alsoAllowedPoints);
    return move;
}

bool MergeMechanicsInputHandler::isDropBlocked(MergePoint baseFrom, MergePoint baseTo) const
{
    // A move for pending content restricts no drops at all.
    if (!enforcedMove || enforcedMove->moveForPendingContent) return false;
    // Putting an item back where it came from passes this test, but still has to pass the next.
    if (baseTo != baseFrom && !enforcedMove->involves(baseTo)) return true;
    // Takes care of direction. If the move goes from P to Q, dragging Q onto P involves the right
    // cells, yet it is refused when only pointA may be dragged, because it starts at Q.
    return enforcedMove->onlyAPointIsAllowed && baseFrom != enforcedMove->pointA;
}

void MergeMechanicsInputHandler::addBlockClickOnCell(MergePoint point)
{
    // A cell is listed once however often it is closed, so a single removeBlockClickOnCell() opens
    // it again, even if two callers had closed it.
    if (!containBlockedForClickCells(point)) blockedClickCellOnTutorial.push_back(point);
}

void MergeMechanicsInputHandler::removeBlockClickOnCell(MergePoint point)
{
    // A point that is not listed is no error; the list simply stays as it is.
    std::erase(blockedClickCellOnTutorial, point);
}

bool MergeMechanicsInputHandler::containBlockedForClickCells(MergePoint point) const
{
    return std::ranges::find(blockedClickCellOnTutorial, point) != blockedClickCellOnTutorial.end();
}

}
