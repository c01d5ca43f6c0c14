/*
 * Brings the board up to date after every change, and starts and resumes a game. A move passes
 * through updateActiveTable() first: producers fill empty space, blocked items that have become
 * reachable are freed, free cells and discoveries are noted, and the table goes to its controller
 * to be saved. Only then does onMoveMade() tell lastMove and moveOnTable, so that listeners find a
 * settled board. The start works on a table just loaded, and its steps build on one another in the
 * order written.
 */
#include "board/game/merge_mechanics.h"

#include "backend/records/pending_action_mode.h"
#include "board/controllers/i_experience_lock_controller.h"
#include "board/controllers/i_orders_controller.h"
#include "board/controllers/i_workers_controller.h"
#include "board/electors/i_electors_controller.h"
#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_map_checker.h"
#include "board/game/merge_orders_logic.h"
#include "board/game/merge_production_logic.h"
#include "board/model/items_list.h"
#include "board/model/merge_table.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_controller.h"
#include "board/view/i_rendering_api.h"
#include "engine/core/enum_name.h"
#include "engine/core/ordered_map.h"
#include "popups/discoveries/discoveries_manager.h"
#include "world/feedback/merge_animations_logic.h"
#include "world/iso/merge_user_input.h"

#include <variant>

namespace quarrytide {

// The list starts with every kind of item, so all pointers may show until something narrows it.
MergeMechanics::MergeMechanics(Ref<MergeGameRunner> gameRunner)
    : BoardLogic(gameRunner)
    , pointersAllowedFor(enumValues<SpecialItemType>())
{
}

IMergeTableController& MergeMechanics::tableController() const
{
    return *gameRunner->tableController;
}

Own<IElectorsController> MergeMechanics::electorsController() const
{
    return gameRunner->getController<IElectorsController>();
}

void MergeMechanics::onGameStart()
{
    tableController().initExperienceLockControllerInTable(gameRunner->getController<IExperienceLockController>());
    gameRunner->getController<IOrdersController>()->setHeroLogic(gameRunner->mergeOrdersLogic);
    // The links between the cells of large items have to stand before the checker, the workers and
    // the first drawing read the table.
    updateAllPartOfCells();
    gameRunner->mergeMapChecker->checkGameMap();
    gameRunner->getController<IWorkersController>()->init(gameRunner->tableController, table(), animationsLogic());
    animationsLogic().renderInitialTable(gameRunner->table);
    // The callback tests again at the time of each call, because a task may take items when this
    // board is no longer open.
    tableController().onRemoveItemsFromTable().subscribe(
        gameRunner->renderingApi()->subjectContext(), [self = Ref(this)](const std::vector<TaskDoneParams>& items) {
            if (self && self->isBoardOpen()) self->onTaskItemsRemoved(items);
        });
}

void MergeMechanics::performInitialActions()
{
    updateActiveTable();
}

void MergeMechanics::onGameResume()
{
    // Without a valid time nothing is touched, not even the camera, so the early return leaves no
    // block behind.
    if (!BackendTime::isTimeValid()) return;
    const bool wasBlocked = gameRunner->userInput->isCameraBlocked(); // A tutorial's block outlasts the pause.
    gameRunner->userInput->setCameraMovementAllowed(false); // This ends a pan that the pause has cut off.
    updateActiveTable();
    gameRunner->userInput->setCameraMovementAllowed(!wasBlocked);
}

void MergeMechanics::onMoveMade(const MergeMoveResult& moveResult)
{
    onMoveMade(moveResult, PendingActionMode::SaveAndNotifyImmediately);
}

void MergeMechanics::onMoveMade(const MergeMoveResult& moveResult, PendingActionMode saveMode)
{
    updateActiveTable(saveMode);
    lastMove.setValue(moveResult);
    tableController().moveOnTable().emit(moveResult);
    // Looked up only after the listeners have run. One of them may have made its own move, and
    // then the last cell can be empty or hold something else.
    if (const auto content = contentOf(moveResult.lastCell)) animationsLogic().playAllIdleAnimations(content);
}

void MergeMechanics::updateActiveTable()
{
    updateActiveTable(PendingActionMode::SaveAndNotifyImmediately);
}

void MergeMechanics::updateActiveTable(PendingActionMode saveMode)
{
    if (!gameRunner->isOpen()) return; // A board that a new log-in replaces belongs to no player any more.
    MergeProductionLogic& production = *gameRunner->mergeProductionLogic;
    // Production comes before the count below, so a cell that it fills is not reported as free.
    for (const auto& [point, cell] : table().cells.entries())
        if (cell->content()) production.produceItemsOnEmptySpace(cell);
    updateGameAndBlockedCellsStatus();
    if (const auto selected = contentOf(selectedCell)) animationsLogic().playAllIdleAnimations(selected);
    // Saving waits until production and unblocking are through, so that the stored table contains
    // both.
    saveCurrentTable(saveMode);
    gameRunner->getController<IWorkersController>()->checkContent();
    gameRunner->renderingApi()->onMoveEnd();
}

void MergeMechanics::saveCurrentTable(PendingActionMode saveMode)
{
    tableController().setNewTable(table(), saveMode);
}

void MergeMechanics::updateGameAndBlockedCellsStatus()
{
    const MergeRules& rules = mergeRules();
    int freeCells = 0;
    // Used as a set. Thirty items of one type leave a single entry, and the discoveries are asked
    // once instead of thirty times.
    OrderedMap<const MergeItem*, std::monostate> seen; // A board has few types and many items of each.
    for (const auto& [point, cell] : table().cells.entries()) {
        if (!cell->content()) {
            if (!rules.isIgnoredCell(cell)) ++freeCells;
            continue;
        }
        if (rules.isBlockedContent(cell)) refreshBlockedCellState(cell);
        // Reads the content from the cell again, since the line above may have freed the item and
        // put a fresh one in its place.
        if (rules.canBeDiscovered(cell, cell->content())) seen.set(cell->content()->item, std::monostate());
    }
    onFreeCellsChange.setValue(freeCells);

    std::vector<const MergeItem*> discovered;
    // An item that is known already is dropped here, and its linked item is then not added either.
    for (const auto& [item, nothing] : seen)
        if (!DiscoveriesManager::Instance().isKnownItem(item->serializeId())) discovered.push_back(item);
    addDiscoveriesKnownItems(discovered);
}

// False has two meanings: the blocked check does not apply to this content, which stays as it is,
// or the item has just been freed and replaced.
bool MergeMechanics::refreshBlockedCellState(Own<MergeCell> cell)
{
    const auto content = contentOf(cell);
    if (!MergeRules::checkingBlockedStatusFor(content)) return false;

    const BlockingLayerType lock = content->blockingLayers;
    // The cells of a large item are neighbours of each other. Without the first test such an item
    // could be taken for its own liberator.
    const auto frees = [&](const Own<MergeCell>& neighbour) {
        return !MergeRules::cellsOfSameItem(cell, neighbour) && mergeRules().canUnblockCell(lock, neighbour);
    };
    if (std::ranges::none_of(table().getCellNeighbours(cell->coordinates), frees)) {
        animationsLogic().changeBlockingVisual(cell, lock);
        return true;
    }
    content->blockingLayers = BlockingLayerType::None;
    renewItem(cell);
    return false;
}

// Replaces an item by a fresh, unblocked one of its type.
void MergeMechanics::renewItem(Own<MergeCell> cell)
{
    // The old content has to leave the cell before the new one enters. Only the item type is
    // carried over; timers and limits of the old content are lost with it, so callers must fetch
    // the content anew.
    const auto base = gameRunner->getCell(cell->coordinates);
    const auto old = destroyItem(base);
    putContent(base, MergeRules::createCellContent(old->item));
    animationsLogic().createMergeResult(base, base->coordinates);
}

void MergeMechanics::addDiscoveriesKnownItems(const std::vector<const MergeItem*>& knownItems)
{
    for (const MergeItem* item : knownItems) addDiscoveriesKnownItem(item);
}

void MergeMechanics::addDiscoveriesKnownItem(const MergeItem* knownItem)
{
    if (!knownItem) return;
    auto& discoveries = DiscoveriesManager::Instance();
    // A linked item becomes known along with this one, and is added first.
    if (const auto linked = ItemListBuilder::getItem(knownItem->discoveriesItemLink))
        discoveries.addKnownItem(linked->serializeId());
    discoveries.addKnownItem(knownItem->serializeId());
}

void MergeMechanics::tryToAddDiscoveriesItem(const Own<MergeCell>& cell, const Own<MergeCellContent>& content)
{
    if (mergeRules().isFirstOccurence(cell, content)) addDiscoveriesKnownItem(content->item);
}

}
