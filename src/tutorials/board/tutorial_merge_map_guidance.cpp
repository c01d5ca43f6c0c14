/*
 * Shows the player where to act, with a mask, a moving hand, selected items, arrows and camera
 * flights. Positions come from isoPositionOf; the mask and the camera take them after
 * Isometric::IsoToScreen, the hand takes them unconverted. One mask and one hand are kept and
 * reused until the context that first asked for them ends. secureMerge ties hint and mask to an
 * enforced move. waitCellsProduceAndAttachArrow runs a whole sequence: it finds the producers,
 * flies to the first and renews the arrow until their production is used up.
 */
#include "tutorials/board/tutorial_merge_map.h"

#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_input_handler.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_mechanics_input_handler.h"
#include "board/model/merge_item.h"
#include "board/view/i_rendering_api.h"
#include "engine/core/waits.h"
#include "engine/ui/widget.h"
#include "runtime/subjects/subject_extensions.h"
#include "tutorials/board/merge_tutorial_utilities.h"
#include "tutorials/framework/i_tutorial.h"
#include "tutorials/widgets/iso_tutorial_pointer_hand.h"
#include "tutorials/widgets/mask_overlay.h"
#include "tutorials/widgets/tutorial_prefabs.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/cloud_info_widget.h"
#include "world/board_view/cloud_renderer.h"
#include "world/board_view/cloud_widget.h"
#include "world/board_view/table_content_renderer.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/feedback/merge_animations_logic.h"
#include "world/iso/iso_input.h"
#include "world/iso/isometric.h"
#include "world/iso/merge_user_input.h"
#include "world/iso/z_depth.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <utility>

namespace quarrytide {

namespace {
// The ground is the plane of x and z, so the offset's y goes to z: (1, 0, 2) shifted by (0.5, 1)
// gives (1.5, 0, 3).
Vector3 shiftedOnGround(Vector3 isoPoint, Vector2 offset)
{
    return isoPoint + Vector3(offset.x, 0, offset.y);
}

// Another flight can replace the tutorial's own. The player can't pan back while the camera is blocked, so a camera
// that has come to rest without the mask's window in sight returns to it.
Task<> keepWindowInSight(Ref<MaskOverlay> mask, Ref<MergeUserInput> input)
{
    constexpr int betweenLooksMs = 500;
    // Two looks in a row must find the same position before the camera counts as resting. As
    // before starts empty, the first look never moves the camera. The loop ends when the mask or
    // the input is gone.
    for (std::optional<Vector3> before; mask && input; co_await delay(betweenLooksMs)) {
        IsoInput& camera = *input->isoInput;
        const Vector3 now = camera.getCameraPosition(), window = mask->maskWidget->object()->worldPosition();
        const bool isAtRest = std::exchange(before, now) == now;
        const bool isLit = mask->object()->active() && mask->mode == MaskingMode::TextureClip;
        if (isAtRest && isLit && input->isCameraBlocked() && !camera.getCameraSize().contains(Vector2(window)))
            camera.setCameraPosition(window, true);
    }
}

// The mask takes the touches around its window, so both ends of a long way have to lie inside.
MaskSize sizeAround(Vector3 from, Vector3 to, MaskSize atLeast)
{
    constexpr float roomForItems = 4;
    // Each side is fitted separately and never falls below atLeast. A way of 6.3 with a size of 5
    // gives ceil(6.3 + 4) = 11; a way of -2 with a size of 8 needs only 6, so 8 stays.
    const auto fit = [](int size, float way) {
        return std::max(size, static_cast<int>(std::ceil(std::abs(way) + roomForItems)));
    };
    return {fit(atLeast[0], to.x - from.x), fit(atLeast[1], to.y - from.y)};
}

using Cells = std::vector<Own<MergeCell>>;

std::vector<SpecialItemType> kindsIn(const Cells& cells)
{
    std::vector<SpecialItemType> kinds;
    for (const auto& cell : cells)
        if (cell->content()) kinds.push_back(cell->content()->item->specialItemType);
    return kinds;
}

// Takes the cells by value, so the caller's list stays whole, and goes by what they hold now:
// emptied cells and those with an item of another kind drop out.
Cells cellsHolding(const std::vector<SpecialItemType>& kinds, Cells cells)
{
    std::erase_if(cells, [&](const auto& cell) {
        return !cell->content() || std::ranges::count(kinds, cell->content()->item->specialItemType) == 0;
    });
    return cells;
}

// How often the producers in these cells can still produce, all together.
int productionLeftIn(const Cells& cells)
{
    // Empty cells add nothing: producers with 3 and 2 left beside an empty cell give 5.
    int left = 0;
    for (const auto& cell : cells)
        if (cell->content()) left += cell->content()->remainingProductionLimit;
    return left;
}
}

Vector3 TutorialMergeMap::isoPositionOf(MergePoint point) const
{
    return gameRunner()->tableRenderer()->getCellIsoPosition(point);
}

Ref<CellContentRenderer> TutorialMergeMap::viewOf(const Own<MergeCell>& cell) const
{
    const auto content = contentOf(cell);
    return content ? gameRunner()->getCellContentRenderer(content) : nullptr;
}

bool TutorialMergeMap::secureMerge(
    const std::optional<GameMoveInfo>& mergeInfo, Context stepContext, MaskSize defaultMaskSize)
{
    if (!mergeInfo) {
        logError(NO_SUITABLE_MOVE);
        return false;
    }
    showMoveHint(stepContext, *mergeInfo);
    showMaskForMove(stepContext, *mergeInfo, {0.5f, 0.25f, 0}, defaultMaskSize);
    // Enforced before the cells are switched on, so that no other move is open once they take a
    // drag. The caller waits for the move afterwards.
    enforceMove(stepContext, *mergeInfo);
    activateMoveCells(stepContext, *mergeInfo);
    return true;
}

// ---- The mask -------------------------------------------------------------------------------------------------------

Ref<MaskOverlay> TutorialMergeMap::getMaskOverlay(Context context)
{
    const auto renderingApi = gameRunner()->renderingApi();
    if (!renderingApi) return {};
    if (lastOverlay) return lastOverlay;

    lastOverlay = renderingApi->placePrefab<MaskOverlay>(tutorialPrefabs().overlayMaskUI, ZDepth::UIDepth);
    // Not done through undoAtEnd, because the mask has to go even when the board has closed.
    lifetime(context).registerSubscription([mask = lastOverlay] {
        if (!mask) return;
        mask->signalOnClick.RemoveAllListeners();
        mask->object()->destroy();
    });
    return lastOverlay;
}

void TutorialMergeMap::placeMask(Context context, Vector3 position, Vector3 windowPosition, MaskSize maskSize)
{
    const auto mask = getMaskOverlay(context);
    if (!mask) return;
    // Has to be read before the size is set below. A width of 0 means that the mask has had no
    // window yet, so keepWindowInSight is started for the first window and not again each time it
    // moves.
    const bool isFirstWindow = mask->maskWidget->width == 0;
    mask->setOverlayPosition(position);
    mask->setWidgetPositionAndSize(windowPosition, maskSize);
    if (isFirstWindow) forget(keepWindowInSight(mask, gameRunner()->userInput));
}

void TutorialMergeMap::showMaskForPoint(Context context, Vector3 isoPoint, MaskSize maskSize)
{
    const Vector3 position = Isometric::IsoToScreen(isoPoint);
    placeMask(context, position, position, maskSize);
}

void TutorialMergeMap::showMaskForClick(Context context, const Own<MergeCell>& contentCell, MaskSize maskSize)
{
    if (!contentOf(contentCell) || !gameRunner()->tableRenderer()) return;
    showMaskForPoint(context,
        shiftedOnGround(isoPositionOf(contentCell->coordinates), getIsoCellCenterOffset(contentCell)), maskSize);
}

void TutorialMergeMap::showMaskForMove(
    Context context, const GameMoveInfo& moveInfo, Vector3 moveOffset, MaskSize maskSize)
{
    if (!gameRunner()->tableRenderer()) return;
    const Vector3 from = Isometric::IsoToScreen(isoPositionOf(moveInfo.pointA));
    const Vector3 to = Isometric::IsoToScreen(isoPositionOf(moveInfo.pointB));
    const Vector3 middle = (from + to) * 0.5f;
    // Only the window is shifted by moveOffset; the overlay stays centred between the two ends.
    // pointB is read in any case, so the move needs a target.
    placeMask(context, middle, middle + moveOffset, sizeAround(from, to, maskSize));
}

Vector2 TutorialMergeMap::getIsoCellCenterOffset(const Own<MergeCell>& cell) const
{
    // Zero when the centre is the cell itself. A centre at (3, 2) for a cell at (2, 2) gives (1,
    // 0) * 1.5 = (1.5, 0).
    return Vector2(mergeMechanics().getCenterPointForCell(cell) - cell->coordinates) * 1.5f;
}

// ---- The hand -------------------------------------------------------------------------------------------------------

Ref<ITutorialPointerHand> TutorialMergeMap::getTutorialPointer(Context context)
{
    if (lastPointer) return lastPointer;

    lastPointer = gameRunner()->renderingApi()->placePrefab<IsoTutorialPointerHand>(
        tutorialPrefabs().isoTutorialPointerHandPrefab, ZDepth::DraggingDepth);
    lifetime(context).registerSubscription([hand = lastPointer->sceneObject()] {
        if (hand) hand->destroy();
    });
    return lastPointer;
}

void TutorialMergeMap::showMoveHint(Context context, const GameMoveInfo& moveInfo)
{
    selectMoveCells(moveInfo);
    gameRunner()->mechanicsInputHandler->showMoveHint(moveInfo);

    const auto hand = getTutorialPointer(context);
    hand->moveBackAndForth(isoPositionOf(moveInfo.pointA), isoPositionOf(moveInfo.pointB));
    // The hand belongs to the context that first asked for it, which may end before this one,
    // hence the test inside. When a drag ends, the hand moves again and the cells are selected
    // anew.
    gameRunner()->inputHandler->isDragActive.subscribe(context, [this, hand, moveInfo](bool isDragging) {
        if (!hand || !isBoardOpen()) return;
        hand->sceneObject()->setActive(!isDragging);
        if (isDragging) return hand->pause();
        hand->resume();
        selectMoveCells(moveInfo);
    });
    undoAtEnd(context, [this, moveInfo] { hideMoveHint(moveInfo); });
}

void TutorialMergeMap::selectMoveCells(const GameMoveInfo& moveInfo)
{
    makeCellSelected(moveInfo.pointA);
    for (const MergePoint point : moveInfo.mergeWith) makeCellSelected(point);
}

// Works on what the cells hold by now. After a merge some may be empty, and those are skipped.
void TutorialMergeMap::hideMoveHint(const GameMoveInfo& moveInfo)
{
    deselectCell(moveInfo.pointA);
    for (const MergePoint point : moveInfo.mergeWith) deselectCell(point);
}

void TutorialMergeMap::makeCellSelected(MergePoint point)
{
    if (const auto content = contentOf(gameRunner()->getCell(point))) makeCellSelected(content);
}

// Besides marking the item, this moves it to the flying depth. deselectCell puts it back to
// ItemsNormal, so the two calls belong together.
void TutorialMergeMap::makeCellSelected(const Own<MergeCellContent>& content)
{
    animationsLogic().showTileSelection(content, true);
    animationsLogic().transferToPanel(content, ZDepth::FlyingDepth);
}

void TutorialMergeMap::deselectCell(MergePoint point)
{
    if (const auto content = contentOf(gameRunner()->getCell(point))) deselectCell(content);
}

void TutorialMergeMap::deselectCell(const Own<MergeCellContent>& content)
{
    animationsLogic().deselectTile(content);
    animationsLogic().transferToPanel(content, ZDepth::ItemsNormal);
}

// ---- The camera -----------------------------------------------------------------------------------------------------

Task<> TutorialMergeMap::focusCameraOnPoint(Vector3 isoPoint)
{
    return isoInput().moveCameraToAsync(Isometric::IsoToScreen(isoPoint));
}

Task<> TutorialMergeMap::focusCameraOnMove(std::optional<GameMoveInfo> moveInfo, Vector2 offset)
{
    if (!moveInfo) co_return;
    const auto input = gameRunner()->userInput;
    // If the camera was blocked already, that block is left alone, now and after the flight. Only
    // a block set by this call is lifted.
    const bool wasBlocked = input->isCameraBlocked();
    if (!wasBlocked) input->setCameraMovementAllowed(false);
    const Vector3 centre = shiftedOnGround(getMoveCenter(*moveInfo), offset);
    // Done before the flight. A move whose pointB is nowhere has no second end to fit into the
    // view.
    if (moveInfo->pointB != GameMoveInfo::nowhere) widenViewFor(*moveInfo, centre);
    co_await focusCameraOnPoint(centre);
    if (input && !wasBlocked) input->setCameraMovementAllowed(true);
}

// The camera stays where it is while the player drags, so both ends of his way have to show.
void TutorialMergeMap::widenViewFor(const GameMoveInfo& merge, Vector3 isoCentre) const
{
    const Rect view = isoInput().getCameraSize();
    const auto isOutside = [&](MergePoint end) {
        // Measured from the point the camera will fly to, not from where it is now. In a view 10
        // wide, an end 6 to the right lies outside, since 6 > 5. One such end is enough to change
        // the zoom.
        const Vector3 way = Isometric::IsoToScreen(isoPositionOf(end) - isoCentre);
        return std::abs(way.x) > view.width / 2 || std::abs(way.y) > view.height / 2;
    };
    if (isOutside(merge.pointA) || isOutside(merge.pointB)) isoInput().setZoomLevel(1, true);
}

Vector3 TutorialMergeMap::getMoveCenter(const GameMoveInfo& moveInfo) const
{
    // Averages pointA and the points it merges with; pointB is not counted on its own. Points at x
    // = 0, 3 and 6 give 3. If mergeWith is empty, the result is pointA.
    Vector3 sum = isoPositionOf(moveInfo.pointA);
    for (const MergePoint point : moveInfo.mergeWith) sum = sum + isoPositionOf(point);
    return sum / static_cast<float>(1 + moveInfo.mergeWith.size());
}

MergePoint TutorialMergeMap::getAveragePoint(const std::vector<MergePoint>& points)
{
    // Throws on an empty list. For (2, 2) and (5, 2) the sum is (2, 2) + (2, 2) + (5, 2) = (9, 6),
    // and a third of that is (3, 2), nearer to the first point.
    Vector2 sum = points.at(0);
    for (const MergePoint point : points) sum = sum + Vector2(point);
    return MergePoint(sum / static_cast<float>(points.size() + 1));
}

// ---- Arrows ---------------------------------------------------------------------------------------------------------

auto TutorialMergeMap::itemArrow(Own<MergeCell> cell, MoveType moveType, Context context, ItemArrow arrow) -> Task<Move>
{
    const auto view = viewOf(cell);
    if (view) {
        view->destroyHintArrow(); // An idle player's hint goes with the next tap, and the tutorial's arrow must not.
        view->createHintArrow(arrow.type, arrow.offset, arrow.condition, parent, /* usePointerOffset */ true);
    }
    const Move move = co_await (
        moveType == MoveType::CellClicked ? waitForCellClick(context, cell) : waitForMoveEnd(context, moveType));
    // Also reached when the context ended without a move. The view is tested again because it may
    // have gone during the wait.
    if (arrow.destroyArrowAfterMove && view) view->destroyHintArrow();
    co_return move;
}

bool TutorialMergeMap::isArrowAttached(const Own<MergeCell>& cell) const
{
    const auto view = viewOf(cell);
    return view && !view->canShowAutoHintArrow();
}

void TutorialMergeMap::setCanHidePointer(const Own<MergeCell>& cell, bool canHide)
{
    if (const auto view = viewOf(cell)) view->canHidePointer = canHide;
}

std::optional<GameMoveInfo> TutorialMergeMap::requireInteraction(const Own<MergeCell>& cell) const
{
    auto move = utilities->getGameMoveForContentInteraction(cell->coordinates);
    if (!move) logError(NO_SUITABLE_MOVE);
    return move;
}

void TutorialMergeMap::tryAttachArrow(Context context, const std::vector<Own<MergeCell>>& cells, MoveType arrowMoveType,
    ArrowType arrowType, bool destroyArrowAfterMove)
{
    if (cells.empty() || std::ranges::any_of(cells, [this](const auto& cell) { return isArrowAttached(cell); })) return;
    const Own<MergeCell>& cell = cells.front();
    // Nothing has been changed up to here, so returning leaves no pointer allowed. The cell has to
    // hold an item, because its kind is read below.
    if (!requireInteraction(cell)) return;

    allowPointersFor(context, cell->content()->item->specialItemType);
    forget(
        itemArrow(cell, arrowMoveType, context, {.type = arrowType, .destroyArrowAfterMove = destroyArrowAfterMove}));
}

Task<> TutorialMergeMap::waitCellsProduceAndAttachArrow(Context context, std::vector<Producer> items,
    MoveType cellMoveType, MoveType arrowMoveType, ArrowType arrowType, bool destroyArrowAfterMove)
{
    const auto ended = SubjectExtensions::getCancellationToken(context);
    const auto canGoOn = [&] { return !ended.cancelled() && isMergeMapAvailable(); };
    co_await scene->lockerRoutes->waitForUnblockPlanetList(); // Meanwhile the player may empty the first producers.
    if (!canGoOn()) co_return;

    std::vector<Own<MergeCell>> cells;
    for (const auto& [item, point] : items)
        if (const auto cell = utilities->findNearestCellWithItem(point, item)) cells.push_back(cell);
    if (cells.empty()) co_return;
    const auto move = requireInteraction(cells.front());
    if (!move) co_return;
    co_await focusCameraOnMove(move);

    // Noted before the arrows start, so that a cell whose producer gives way to an item of another
    // kind can be left out later.
    const auto kinds = kindsIn(cells);
    // Counted once, after the flight. With 3 and 2 left, five moves of cellMoveType are awaited,
    // whichever cell they come from. When the context ends, the wait returns none and canGoOn()
    // stops the loop.
    for (int remaining = productionLeftIn(cells); remaining > 0 && canGoOn(); --remaining) {
        // Does nothing while one of these cells still has an arrow, so calling it in each round
        // doesn't pile arrows up.
        tryAttachArrow(context, cellsHolding(kinds, cells), arrowMoveType, arrowType, destroyArrowAfterMove);
        co_await waitForMoveEnd(context, cellMoveType);
    }
}

// ---- Fog ------------------------------------------------------------------------------------------------------------

Ref<CloudInfoWidget> TutorialMergeMap::getCloudInfoWidget(const std::string& cloudID) const
{
    const auto cloud = gameRunner()->tableRenderer()->getCloudRenderer(cloudID);
    return cloud && cloud->widget ? cloud->widget->cloudInfo : nullptr;
}

}
