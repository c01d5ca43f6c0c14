/*
 * Carries out what is done to single items: collecting, producing, landing, recharging, speeding
 * up and unblocking. The usual path checks the content, changes it or the board, and ends in
 * onMoveMade(), which refreshes and saves; recharging, speeding up and unblocking get there
 * through onCustomActionFinished(). The collection of many crops is a coroutine that makes one
 * move per item, and the player can change the board between them. It therefore checks its cells
 * again after each flight.
 */
#include "board/game/merge_mechanics.h"

#include "board/electors/i_electors_controller.h"
#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_production_logic.h"
#include "board/model/merge_table.h"
#include "board/rules/merge_rules.h"
#include "board/view/i_rendering_api.h"
#include "economy/rewards/crystals_manager.h"
#include "runtime/util/scope_exit.h"
#include "shell/scenes/game_scene.h"
#include "shell/startup/loading_scene.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/merge_item_animation_type.h"
#include "world/feedback/merge_animations_logic.h"
#include "world/feedback/merge_vibrations.h"
#include "world/iso/merge_user_input.h"

namespace quarrytide {

namespace {

// In a collection of all crops, each one flies faster than the one before.
constexpr float firstCollectingSpeed = 8;
// Added after each flight, so the items fly at 8, 10.5, 13 and so on. A skipped item does not
// raise the speed.
constexpr float collectingSpeedGain = 2.5f;

}

bool MergeMechanics::consumeCellContent(Own<MergeCell> cell)
{
    const auto content = contentOf(cell);
    if (!content) return false;
    // The answer is false either way, but for two kinds of item the player is first shown
    // something about it.
    if (!MergeRules::isConsumableItem(content->item)) {
        if (content->item->collectableRequiresHigherLevel)
            animationsLogic().showCollectableRequiresHigherLevel(content);
        if (MergeRules::isTapeItem(content)) animationsLogic().showTapeInfo(content);
        return false;
    }
    // A consumable type is not enough: the item in its present state, on this cell, must be
    // consumable too.
    if (!mergeRules().getMergeItemInfo(cell, electorsController()).canConsume) return false;

    const auto view = gameRunner->getCellContentRenderer(content);
    // The screen position comes from the item's view, so it is worked out before collect()
    // destroys the content on the screen.
    collect(cell, gameRunner->userInput->convertMapToScreenCoordinates(view->transform()));
    makeCellSelected(nullptr);
    // The content is passed along because the cell no longer holds it.
    onMoveMade(MergeMoveResult::createForCell(MoveType::CellConsumeContent, cell, content));
    return true;
}

// Credits a consumable and takes it off the board.
void MergeMechanics::collect(Own<MergeCell> cell, Vector3 screenPosition)
{
    const auto content = contentOf(cell);
    // Has to be asked while the content still lies in the cell, which is empty by the end of this
    // method. Nothing is saved here; the caller follows up with onMoveMade().
    const MergeItemInfo info = mergeRules().getMergeItemInfo(cell, electorsController());
    animationsLogic().collectConsumables(info, content, screenPosition, DestinationPositions::Default);
    animationsLogic().destroyContentOverUi(content, cell->coordinates);
    removeContent(cell);
}

Task<> MergeMechanics::consumeCellsContent(Cells cells, MergePoint toCell, Vector3 savedFromScreenCoordinates)
{
    // Tests and sets the flag in one step. A refused second call leaves before the scope guard
    // exists, and so cannot clear the flag of the collection that is running.
    if (std::exchange(isDoubleClickCollectInProcess, true)) co_return;
    const ScopeExit done([this] { isDoubleClickCollectInProcess = false; });
    MergeVibrations::playVibration(MergeVibrationType::DoubleCLickCollectCrops);

    // The player plays on meanwhile, and whatever they put on one of these cells must not be collected.
    Contents listed;
    std::ranges::transform(cells, std::back_inserter(listed), contentOf);
    // Compares the content itself, not its type, so an equal item put there later does not pass. A
    // cell that was empty from the start fails at the first test.
    const auto isStillThere = [&](size_t i) { return listed[i] && cells[i]->content() == listed[i]; };

    float speed = firstCollectingSpeed;
    for (size_t i = 0; i < cells.size() && BackendTime::isTimeValid(); ++i) {
        if (!isStillThere(i)) continue;
        co_await animationsLogic().showFlyWithTrail(cells[i], toCell, speed, MergeItemAnimationType::CanConsume);
        // The guard above still clears the flag on this way out, so a later collection can start.
        if (!isBoardOpen() || LoadingScene::IsInteractiveLoadingActive()) co_return; // The rest stays on the board.
        speed += collectingSpeedGain;
        // Asked a second time because the item may have been moved or used during its flight.
        if (!isStillThere(i)) continue;
        collect(cells[i], savedFromScreenCoordinates);
        // Each item is a move of its own, so those collected so far are saved if the rest is
        // broken off. The move names the last cell of the list, with the content that was really
        // taken.
        onMoveMade(MergeMoveResult::createForCell(MoveType::CellConsumeContent, cells.back(), listed[i]));
    }
    makeCellSelected(nullptr);
}

bool MergeMechanics::produceItemsOnClick(Own<MergeCell> cell)
{
    const auto producer = contentOf(cell);
    if (!producer) return false;
    const MergeItem* item = producer->item;
    // Item and move type are settled before production runs, as that may change what the cell
    // holds.
    const MoveType type = MergeRules::isChest(producer) ? MoveType::ChestOpened : MoveType::CellProduceContent;
    if (!gameRunner->mergeProductionLogic->produceItemsOnClick(cell)) return false;
    onMoveMade(MergeMoveResult::createForCell(type, cell, item));
    return true;
}

bool MergeMechanics::produceFlyBonusItems(Vector2 fromPos, const MergeItem* newItem, MoveType moveType)
{
    const auto cell = gameRunner->mergeProductionLogic->findMostSuitableCell(newItem, true);
    if (!cell) {
        gameRunner->renderingApi()->showNotEnoughSpace(GameScene::TopMostDepth());
        return false;
    }
    const auto content = MergeRules::createCellContent(newItem);
    // Set before the move below, so that the full working time is part of what is saved.
    if (newItem->allowSpeedUpBonusWorker) content->remainingProductionLimit = FULL_BONUS_WORKER_SECONDS;
    putContent(cell, content);
    animationsLogic().createFlyBonusDrop(cell, MergePoint(fromPos), cell->coordinates);
    onMoveMade(MergeMoveResult::createForNewItems(moveType, {cell}));
    return true;
}

bool MergeMechanics::onChestClick(const Own<MergeCell>& cell)
{
    return gameRunner->mergeProductionLogic->openChestPopUp(cell);
}

void MergeMechanics::showItems(const Points& points)
{
    for (const MergePoint point : points)
        if (const auto content = contentOf(table().getCell(point))) animationsLogic().showItem(content);
}

bool MergeMechanics::chargeItem(const Own<MergeCell>& cell)
{
    // No move follows, so the recharge is not saved from here; rechargeCell() is the variant that
    // makes one.
    if (!gameRunner->triggerFeatureRechargeCell(cell)) return false;
    gameRunner->triggerFeatureUpdateIdleState(cell);
    return true;
}

void MergeMechanics::rechargeCell(Own<MergeCell> cell)
{
    const auto content = contentOf(cell);
    if (!content || !gameRunner->triggerFeatureRechargeCell(cell)) return;
    onCustomActionFinished(cell, MoveType::CellRecharge);
    animationsLogic().playAllIdleAnimations(content);
}

void MergeMechanics::speedUpActiveCell(int64_t duration)
{
    const auto content = contentOf(selectedCell);
    if (!content) return;
    // lastItemRespawn is the moment when the wait ends, so subtracting brings it closer: with 500
    // left, a duration of 300 leaves 200. A longer duration puts it in the past.
    content->lastItemRespawn = content->lastItemRespawn - duration;
    onCustomActionFinished(selectedCell, MoveType::CellSpeedUp);
}

void MergeMechanics::unblockActiveCell()
{
    // Holds the cell itself, so the steps below keep working on it even if the selection changes
    // meanwhile.
    const auto cell = selectedCell;
    if (!contentOf(cell) || !mergeRules().isBlockedContent(cell)) return;
    renewItem(cell);
    // The content is read again because renewItem() has replaced it.
    animationsLogic().showUnblockCellAnimation(cell->content());
    onCustomActionFinished(cell, MoveType::CellUnblock);
}

void MergeMechanics::onCustomActionFinished(Own<MergeCell> cell, MoveType type)
{
    // Features react first, so that whatever they change on the cell is included when the move
    // saves the table.
    gameRunner->triggerFeatureOnCellUpdated(cell);
    updateActiveCellInfo();
    onMoveMade(MergeMoveResult::createForCell(type, cell));
}

int MergeMechanics::getSpecialItemSpeedUpPrice(const Own<MergeCellContent>& content) const
{
    if (!content) return 0;
    // The time from now until the wait ends, which the price depends on. Community buildings have
    // a price calculation of their own.
    const int64_t remaining = content->lastItemRespawn.timeSince(BackendTime::Now());
    return MergeRules::isCommunityBuilding(content)
        ? CrystalsManager::getCrystalsPriceForTimeCommunityBuilding(remaining)
        : CrystalsManager::getCrystalsPriceForTime(remaining);
}

}
