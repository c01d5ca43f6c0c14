/*
 * Restricts the board for a tutorial step and waits for the player's moves. Restrictions are
 * applied at once, and their reversal is registered on the step's context through undoAtEnd, so
 * that the context's end puts the board back. init has to run first, because gameRunner() and what
 * builds on it go through the scene it stores. A step enforces its move before it waits:
 * enforceMove records the prospects, and waitForMove starts the watch over them only if they exist
 * by then. The wait ends with the move, or with none when the context ends.
 */
#include "tutorials/board/tutorial_merge_map.h"

#include "board/game/content_of.h"
#include "board/game/merge_clouds_logic.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_mechanics_input_handler.h"
#include "board/model/items_list.h"
#include "board/model/merge_cell.h"
#include "board/view/iso_merge_cell.h"
#include "engine/core/waits.h"
#include "engine/input/collider.h"
#include "tutorials/board/merge_tutorial_utilities.h"
#include "tutorials/board/merge_tutorials_logic.h"
#include "tutorials/framework/i_tutorial.h"
#include "tutorials/framework/tutorial_common.h"
#include "tutorials/widgets/tutorial_prefabs.h"
#include "world/board_view/tiles.h"
#include "world/composition/merge_world_renderer.h"
#include "world/composition/merge_world_root.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/composition/world_icon_storage.h"
#include "world/feedback/merge_animations_logic.h"
#include "world/iso/iso_input.h"
#include "world/iso/merge_user_input.h"
#include "world/task_icons/task_icons_list_view.h"

#include <algorithm>

namespace quarrytide {

namespace {
std::string nameOfActiveScene()
{
    const auto scene = GameScene::activeScene();
    return scene ? scene->object()->name() : "";
}
}

void TutorialMergeMap::init(Ref<ITutorial> newParent)
{
    scene = as<MergeWorldSceneBase>(GameScene::activeScene());
    if (!scene)
        throw std::runtime_error(
            "Probably game on reloading - MergeWorld is not found on current scene - " + nameOfActiveScene());
    parent = newParent;
    // The scene has to be stored by now, because gameRunner() reads it.
    utilities = make<MergeTutorialUtilities>(gameRunner());
}

// ---- The board ------------------------------------------------------------------------------------------------------

Ref<MergeGameRunner> TutorialMergeMap::gameRunner() const
{
    return scene ? scene->manager : nullptr;
}

MergeMechanics& TutorialMergeMap::mergeMechanics() const
{
    return *gameRunner()->mergeMechanics;
}

MergeAnimationsLogic& TutorialMergeMap::animationsLogic() const
{
    return *gameRunner()->animationsLogic;
}

MergeCloudsLogic& TutorialMergeMap::cloudsLogic() const
{
    return *gameRunner()->cloudsLogic;
}

const TutorialPrefabs& TutorialMergeMap::tutorialPrefabs() const
{
    return *gameRunner()->worldIconStorage->tutorialPrefabs;
}

IsoInput& TutorialMergeMap::isoInput() const
{
    return *scene->worldRenderer->isoInput;
}

bool TutorialMergeMap::isBoardOpen() const
{
    return gameRunner() && gameRunner()->isOpen();
}

bool TutorialMergeMap::isMergeMapAvailable()
{
    // The cells come last because cellsCache() loads them on first use, which throws when the
    // active scene is no world and needs a valid time. A call may therefore fill the cache as a
    // side effect.
    return isBoardOpen() && gameRunner()->tableRenderer() && BackendTime::isTimeValid() && !cellsCache().empty();
}

void TutorialMergeMap::undoAtEnd(Context context, std::function<void()> undo)
{
    // The undo functions capture a bare this, so the object's own survival is checked before the
    // board and before undo runs.
    lifetime(context).registerSubscription([self = Ref(this), undo = std::move(undo)] {
        if (self.own() && self->isBoardOpen()) undo();
    });
}

// ---- Cells ----------------------------------------------------------------------------------------------------------

const std::vector<Ref<IsoMergeCell>>& TutorialMergeMap::cellsCache()
{
    // An empty cache is loaded again at each call, so a load skipped for want of a valid time is
    // made up later. Until then callers get an empty list.
    if (_cellsCache.empty()) loadCellsCache();
    return _cellsCache;
}

void TutorialMergeMap::loadCellsCache()
{
    if (!BackendTime::isTimeValid()) return;
    const auto world = as<MergeWorldSceneBase>(GameScene::activeScene());
    if (!world)
        throw std::runtime_error("Probably game on reloading - TutorialMergeMap " + nameOfActiveScene()
            + " was not able to load cells cache!");
    _cellsCache = world->worldRoot->tiles->getCells();
}

void TutorialMergeMap::changeCellsCacheState(bool status)
{
    // The flag records the last switch of all cells together; activateCell and deactivateCell
    // leave it alone. targets() and the undo in switchCell depend on it.
    areCellsOff = !status;
    for (const auto& cell : cellsCache()) cell->changeColliderState(status);
}

void TutorialMergeMap::deactivateAllCells(Context context)
{
    changeCellsCacheState(false);
    undoAtEnd(context, [this] { changeCellsCacheState(true); });
}

void TutorialMergeMap::activateCell(Context context, MergePoint cellPosition)
{
    switchCell(context, cellPosition, true);
}

void TutorialMergeMap::deactivateCell(Context context, MergePoint cellPosition)
{
    switchCell(context, cellPosition, false);
}

std::vector<MergePoint> TutorialMergeMap::targets()
{
    std::vector<MergePoint> points;
    // While a move is enforced, only its first point can be a target, and the list stays empty if
    // no item lies there. Enabled cells count only after all were switched off, since otherwise
    // the whole board would be listed.
    if (const auto& move = gameRunner()->mechanicsInputHandler->enforcedMove) {
        if (contentOf(gameRunner()->getCell(move->pointA))) points.push_back(move->pointA);
    } else if (areCellsOff) {
        for (const auto& cell : cellsCache())
            if (cell->collider()->isEnabled()) points.push_back(cell->mergeTableCoordinates());
    }
    return points;
}

void TutorialMergeMap::switchCell(Context context, MergePoint cellPosition, bool isOn)
{
    const auto& cells = cellsCache();
    if (cells.empty()) return;
    const auto found =
        std::ranges::find(cells, cellPosition, [](const auto& cell) { return cell->mergeTableCoordinates(); });
    if (found == cells.end()) return logError("Could not find cell for that position!");

    (*found)->changeColliderState(isOn);
    // Say all cells are off and this one was switched on. If its undo runs first, it goes off and
    // the undo for all brings it back. If the undo for all runs first, areCellsOff is already
    // false, and switching the cell off now would leave it off for good.
    undoAtEnd(context, [this, cell = *found, isOn] {
        if (!isOn || areCellsOff) cell->changeColliderState(!isOn); // All cells may be back before this one's turn.
    });
}

// ---- Pointers, arrows and items -------------------------------------------------------------------------------------

void TutorialMergeMap::blockAllPointers(Context context, bool shouldUpdateTable)
{
    if (!isBoardOpen()) return;
    mergeMechanics().clearAllowedPointer();
    if (shouldUpdateTable) mergeMechanics().updateActiveTable();
    if (context) undoAtEnd(context, [this] { mergeMechanics().unblockAllPointers(); });
}

// A story dialog or another tutorial's block wipes this tutorial's change from the list. Undoing it all the same would
// take a kind's pointers away for good.
void TutorialMergeMap::undoPointerChangeAtEnd(Context context, std::function<void()> undo)
{
    // Callers change the list before they call this. If the count is 3 now and 4 at the end, the
    // list was reset in between and the undo is skipped; if it is still 3, the change is taken
    // back.
    const int resetsBefore = mergeMechanics().pointerListResets();
    undoAtEnd(context, [this, resetsBefore, undo = std::move(undo)] {
        if (mergeMechanics().pointerListResets() == resetsBefore) undo();
    });
}

void TutorialMergeMap::allowPointersFor(Context context, SpecialItemType allowedItemType)
{
    if (!isBoardOpen()) return;
    mergeMechanics().addAllowedPointer(allowedItemType);
    undoPointerChangeAtEnd(
        context, [this, allowedItemType] { mergeMechanics().removeAllowedPointer(allowedItemType); });
}

void TutorialMergeMap::disallowPointersFor(Context context, SpecialItemType allowedItemType)
{
    if (!isBoardOpen()) return;
    mergeMechanics().removeAllowedPointer(allowedItemType);
    undoPointerChangeAtEnd(context, [this, allowedItemType] { mergeMechanics().addAllowedPointer(allowedItemType); });
}

void TutorialMergeMap::changeArrowsState(Context context, bool active)
{
    if (!isBoardOpen()) return;
    mergeMechanics().changeArrowsState(active);
    undoAtEnd(context, [this, active] { mergeMechanics().changeArrowsState(!active); });
}

void TutorialMergeMap::hideItemsFromGroup(Context context, const std::string& groupID, bool isHidden)
{
    // The group's cells are looked up once. Each undo holds its own cell, so the same cells are
    // switched back even if the group occupies others by then.
    for (const auto& cell : mergeMechanics().getCellsOccupiedByGroup(groupID)) {
        animationsLogic().hideCell(cell, isHidden);
        undoAtEnd(context, [this, cell, isHidden] { animationsLogic().hideCell(cell, !isHidden); });
    }
}

// ---- The camera and the scene ---------------------------------------------------------------------------------------

void TutorialMergeMap::blockCameraMovement(Context context)
{
    gameRunner()->userInput->holdCamera(*this);
    undoAtEnd(context, [this] { gameRunner()->userInput->releaseCamera(*this); });
}

Ref<BlockGUI> TutorialMergeMap::blockSceneKeepMap(Context context, bool hideMainUI)
{
    const auto blocker = parent->common().blockScene(context);
    if (hideMainUI) {
        parent->common().disableMainUI(context);
        scene->tasksList->hideUntilEnd(context); // The icon of a new task would take taps while nobody sees it.
    }
    // blockScene has to come first, because the camera is freed from this very blocker.
    makeCameraFreeFlow(blocker);
    return blocker;
}

void TutorialMergeMap::makeCameraFreeFlow(Ref<BlockGUI> blockGui)
{
    gameRunner()->userInput->unblockCamera(blockGui);
}

// ---- Moves ----------------------------------------------------------------------------------------------------------

void TutorialMergeMap::enforceMove(Context context, const GameMoveInfo& moveInfo)
{
    gameRunner()->mechanicsInputHandler->enforcedMove = moveInfo;
    prospects.emplace(*gameRunner(), moveInfo);
    undoAtEnd(context, [this] {
        gameRunner()->mechanicsInputHandler->enforcedMove.reset();
        prospects.reset();
    });
}

// Checks once a frame whether the state recorded by enforceMove still holds, and otherwise has the
// parent perform the step again. It ends with the wait it belongs to, with the prospects or with
// the board.
Task<> TutorialMergeMap::watchProspects(Completion<Move> awaited)
{
    while (!awaited.done()) {
        co_await nextFrame();
        // Asked again after the frame, because the move may have been made meanwhile. That changes
        // the items too, but must not restart the step.
        if (awaited.done() || !prospects || !isBoardOpen()) co_return;
        const auto& move = gameRunner()->mechanicsInputHandler->enforcedMove;
        if (!move) continue;
        const MoveProspects now(*gameRunner(), *move); // The step may have chosen its move some time before.
        // The comparison alone would miss a move whose items were already lacking when it was
        // enforced: both states are then equal, yet incomplete.
        if (now != *prospects || !now.hasAllItems()) co_return parent->performStepAgain();
    }
}

void TutorialMergeMap::activateMoveCells(Context context, const GameMoveInfo& moveInfo)
{
    activateCell(context, moveInfo.pointA);
    for (const MergePoint point : moveInfo.mergeWith) activateCell(context, point);
}

void TutorialMergeMap::addBlockClickOnCell(
    Context context, const std::string& id, int level, MergePoint pointForFindCell)
{
    const auto cell = utilities->findNearestCellWithItem(pointForFindCell, ItemListBuilder::getItem(id, level));
    if (!cell) return;
    gameRunner()->mechanicsInputHandler->addBlockClickOnCell(cell->coordinates);
    undoAtEnd(context, [this] { clearBlockClickOnCell(); });
}

void TutorialMergeMap::removeBlockClickOnCell(const std::string& id, int level, MergePoint pointForFindCell)
{
    // The cell is searched for again, not remembered. To lift a block, pass the same item, level
    // and starting point, and the blocked item must still be the nearest.
    if (const auto cell = utilities->findNearestCellWithItem(pointForFindCell, ItemListBuilder::getItem(id, level)))
        gameRunner()->mechanicsInputHandler->removeBlockClickOnCell(cell->coordinates);
}

void TutorialMergeMap::clearBlockClickOnCell()
{
    gameRunner()->mechanicsInputHandler->clearBlockClickOnCell();
}

auto TutorialMergeMap::waitForMoveEnd(Context context, MoveType expectedType) -> Task<Move>
{
    return waitForMove(context, [expectedType](const MergeMoveResult& move) { return move.moveType == expectedType; });
}

auto TutorialMergeMap::waitForCellClick(Context context, Own<MergeCell> cell) -> Task<Move>
{
    gameRunner()->mechanicsInputHandler->notifyAboutCellsClicks = true;
    undoAtEnd(context, [this] { gameRunner()->mechanicsInputHandler->notifyAboutCellsClicks = false; });
    return waitForMove(context, [cell](const MergeMoveResult& move) {
        return move.moveType == MoveType::CellClicked && move.lastCell == cell;
    });
}

// A plain function and not a coroutine, so the subscription exists when the call returns, even if
// the task is awaited later.
auto TutorialMergeMap::waitForMove(Context context, std::function<bool(const MergeMoveResult&)> isAwaited) -> Task<Move>
{
    const Completion<Move> made;
    gameRunner()->tutorialsLogic->signalOnMoveEnd.subscribe(context, [made, isAwaited](const MergeMoveResult& move) {
        if (isAwaited(move)) made.set(move);
    });
    // Registered directly and not through undoAtEnd, which does nothing once the board has closed;
    // the task would then stay pending.
    lifetime(context).registerSubscription([made] { made.set(std::nullopt); });
    // The watch runs beside the wait and shares its completion, so it stops when the wait is over.
    if (prospects) forget(watchProspects(made));
    return made.task();
}

}
