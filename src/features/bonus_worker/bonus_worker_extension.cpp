/*
 * Lets a bonus worker take time off a building or a mine, either when he is dropped on it or
 * through buildWithBonusWorker. Both ways meet in useBonusWorker, which starts the target's timer
 * if needed and passes on to the coroutine finishWork. That settles the board before its one wait:
 * he is removed, his replacement is placed and the timer is shortened. The animation's follow-ups
 * and the final move come after the wait. His time is kept in seconds in remainingProductionLimit,
 * but the sums are done in milliseconds.
 */
#include "features/bonus_worker/bonus_worker_extension.h"

#include "board/controllers/i_workers_controller.h"
#include "board/game/content_of.h"
#include "board/game/i_animation_extension.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_removing_logic.h"
#include "board/model/items_list.h"
#include "board/model/merge_table.h"
#include "board/rules/controllers_extensions.h"
#include "board/rules/merge_rules.h"
#include "catalogue/item_groups.h"
#include "features/building/building_extension.h"
#include "features/work/item_timer.h"
#include "world/feedback/merge_animations_logic.h"

#include <algorithm>

namespace quarrytide {

namespace {

// These are levels within the group BonusWorker::ID. A worker with time left comes back at level
// 4, and a used-up one leaves an item of level 0.
constexpr int SPANNER_LEVEL = 0, WORKER_LEVEL = 4;

}

BonusWorkerExtension& BonusWorkerExtension::of(const MergeGameRunner& runner)
{
    return *runner.getLogicExtension<BonusWorkerExtension>(FeatureId::BonusWorker);
}

const MergeItem& BonusWorkerExtension::workerItem()
{
    return *ItemListBuilder::getItem(BonusWorker::ID, WORKER_LEVEL);
}

int64_t BonusWorkerExtension::workingTimeOf(const MergeCellContent& worker)
{
    // The value is widened before the multiplication, so the product can't overflow an int. 3600
    // seconds become 3,600,000 milliseconds.
    return int64_t{worker.remainingProductionLimit} * 1000;
}

bool BonusWorkerExtension::isCorrectFeature(const Own<MergeCellContent>& content) const
{
    return content && content->item->specialItemType == SpecialItemType::BonusWorker
        && content->item->allowSpeedUpBonusWorker;
}

bool BonusWorkerExtension::onCellClick(const Own<MergeCell>& cell, CellClickType, Ref<CellContentRenderer>)
{
    gameRunner->triggerFeatureOnCellUpdated(cell);
    return false;
}

void BonusWorkerExtension::onNewContentCreated(const Own<MergeCellContent>& contentA,
    const Own<MergeCellContent>& newContent, RefererCategory refererCategory, Ref<CellContentRenderer> view)
{
    BaseLogicExtension::onNewContentCreated(contentA, newContent, refererCategory, view);
    // Items of the group that can't speed anything up get no time.
    if (newContent->item->groupId == BonusWorker::ID && newContent->item->allowSpeedUpBonusWorker)
        newContent->remainingProductionLimit = MergeMechanics::FULL_BONUS_WORKER_SECONDS;
}

// ---- Finding one --------------------------------------------------------------------------------------------------

bool BonusWorkerExtension::hasAvailableBonusWorker() const
{
    for (const auto& [point, cell] : gameRunner->table->cells)
        if (isCorrectFeature(cell->content()) && !mergeRules().isBlockedContent(cell)) return true;
    return false;
}

bool BonusWorkerExtension::canUseSendBonusWorker() const
{
    // He is offered only when no ordinary worker is available.
    return !workersController().hasAvailableWorkers() && hasAvailableBonusWorker();
}

BuildingWidgetIconType BonusWorkerExtension::signOfWaitingSite() const
{
    return canUseSendBonusWorker() ? BuildingWidgetIconType::BonusWorker : BuildingWidgetIconType::Attention;
}

Own<MergeCell> BonusWorkerExtension::getBonusWorkers() const
{
    auto cells = mergeMechanics().getCellsOccupiedByGroup(BonusWorker::ID);
    // Workers in bubbles and items that can't speed up work are dropped first, so the minimum
    // below is taken among usable ones.
    std::erase_if(cells, [](const auto& cell) {
        return !cell->content()->item->allowSpeedUpBonusWorker || MergeRules::isBubbleContent(cell->content());
    });
    // The worker with the least time goes first: of 7200, 900 and 3600 seconds the 900 is taken.
    // With no worker left the result is null, which buildWithBonusWorker checks.
    const auto shortest =
        std::ranges::min_element(cells, {}, [](const auto& cell) { return cell->content()->remainingProductionLimit; });
    return shortest == cells.end() ? nullptr : *shortest;
}

// ---- His job ------------------------------------------------------------------------------------------------------

CustomMergeResult BonusWorkerExtension::performCustomMerge(const Own<MergeCell>& fromCell, const Own<MergeCell>& toCell)
{
    if (MergeRules::isBubbleContent(contentOf(fromCell))) return CustomMergeResult::Unknown; // He isn't paid for yet.
    if (!MergeRules::isBonusWorker(contentOf(fromCell)) || !MergeRules::canSpeedUpWithBonusWorker(contentOf(toCell)))
        return CustomMergeResult::Unknown;
    return useBonusWorker(fromCell, toCell);
}

void BonusWorkerExtension::buildWithBonusWorker(const Own<MergeCell>& buildCell)
{
    if (const auto worker = getBonusWorkers()) useBonusWorker(worker, buildCell);
}

CustomMergeResult BonusWorkerExtension::useBonusWorker(Own<MergeCell> fromCell, Own<MergeCell> toCell)
{
    const auto target = contentOf(toCell);
    if (!target) return CustomMergeResult::Unknown;
    const bool isReloaded =
        MergeRules::hasMineLevelLogicReload(target) && target->remainingItems > 0 && !ItemTimer::runs(*target);
    if (isReloaded) return CustomMergeResult::Unknown; // He would only start the finished work again.

    const auto site = gameRunner->getCell(toCell->coordinates);
    // The timer must run before finishWork reads it. Work that hasn't begun has no time left to
    // measure, and he would pay nothing for it.
    startWork(site);
    forget(finishWork(fromCell, site));
    // finishWork removes the worker from his cell itself, so nothing is left for the merge to do.
    return CustomMergeResult::DoNothing;
}

// Starts a timer that doesn't run yet. That takes no worker and no energy.
void BonusWorkerExtension::startWork(const Own<MergeCell>& site)
{
    if (MergeRules::hasBuildingLogic(site->content())) {
        BuildingExtension& buildings = BuildingExtension::of(*gameRunner);
        buildings.buildItemOnClick(site, false);
        buildings.bonusWorkerUpdatePointer(site);
    } else if (ItemTimer::isOver(*site->content())) {
        gameRunner->mergeRemovingLogic->initItemForRemoving(true, site);
    }
    gameRunner->triggerFeatureOnCellUpdated(site);
}

Task<> BonusWorkerExtension::finishWork(Own<MergeCell> fromCell, Own<MergeCell> site)
{
    const auto target = contentOf(site);
    // An end that has passed would give a negative time and so add to the worker's own, hence the
    // floor of 0. Both times are read before the steps below remove him and shorten the timer.
    const int64_t needed = target ? std::max<int64_t>(ItemTimer::timeLeft(*target), 0) : 0;
    const int64_t given = workingTimeOf(*fromCell->content());
    // With 3,600,000 given and 600,000 needed he keeps 3000 seconds. With 7,200,000 needed the
    // result is -3600, which counts as used up.
    const auto secondsLeft = static_cast<int>((given - needed) / 1000);

    // He is removed before his replacement is placed, so that his own cell can be the free one.
    mergeMechanics().destroyItem(fromCell, site);
    mergeMechanics().onMoveMade(MergeMoveResult(MoveType::BonusWorkerAssigned));
    const auto landing = placeReplacement(site->coordinates, secondsLeft);
    const auto replacement = contentOf(landing);
    // The whole given time is taken off, even if less was needed. The end then lies in the past,
    // which means the work is done.
    shorten(site, given);
    mergeMechanics().updateActiveTable(); // The game may end before the digits have run down.

    if (replacement) replacement->isOnAnimation.setValue(true); // It can't be moved while it has no view.
    // This is the time that remains after his help. If he had enough, it is 0, and the -1 puts the
    // shown end just before now.
    const BackendTime shownEnd = BackendTime::BackendNow() + std::max<int64_t>(needed - given, 0) - 1;
    co_await gameRunner->animationsLogic->showItemPopUpTimerDecreasing(target, shownEnd);
    if (replacement) replacement->isOnAnimation.setValue(false);
    // The game may have closed during the animation. The lock on the replacement is lifted before
    // this check, so it ends in either case.
    if (!gameRunner || !gameRunner->isOpen()) co_return;

    // The target may have been moved during the wait, so its cell is looked up again by its
    // content. If none is found, the old cell is kept.
    if (const auto moved = target ? gameRunner->getCell(target) : nullptr) site = moved;
    // The replacement flies only if it still lies where it was put.
    if (replacement && contentOf(landing) == replacement)
        gameRunner->animationsLogic->createFlyBonusDrop(landing, site->coordinates, landing->coordinates);
    gameRunner->triggerFeatureOnCellUpdated(site);

    // This is the same limit as in placeReplacement: 500 milliseconds round down to 0 seconds, so
    // he leaves the level 0 item and counts as used up.
    const bool isUsedUp = secondsLeft < 1;
    mergeMechanics().onMoveMade(
        MergeMoveResult::createForCell(isUsedUp ? MoveType::BonusWorkerUsedFull : MoveType::BonusWorkerReleased, site));
    if (isUsedUp) onWorkerUsed.emit();
}

Own<MergeCell> BonusWorkerExtension::placeReplacement(MergePoint near, int secondsLeft)
{
    const auto item = ItemListBuilder::getItem(BonusWorker::ID, secondsLeft >= 1 ? WORKER_LEVEL : SPANNER_LEVEL);
    const auto landing = mergeMechanics().findNearestFreeCell(near, item->size);
    if (!landing) { // His own cell lay under fog, and the board is full.
        ControllersExtensions::addItemsToObjectDelivery(*gameRunner, {MergeItemQuantity::set(1, item)});
        return nullptr;
    }
    const auto replacement = MergeRules::createCellContent(item);
    mergeMechanics().putContent(landing, replacement);
    replacement->remainingProductionLimit = secondsLeft;
    return landing;
}

void BonusWorkerExtension::shorten(const Own<MergeCell>& site, int64_t time)
{
    // For a mine, lastItemRespawn is the end of the wait, so moving it back shortens the wait:
    // 12:30 less 10 minutes is 12:20. An unfinished building goes through updateBuildTime instead,
    // and other content is left as it is.
    const auto target = contentOf(site);
    if (MergeRules::hasMineLevelLogicReload(target))
        target->lastItemRespawn = target->lastItemRespawn - time;
    else if (MergeRules::isBuildingNotConstructed(target))
        BuildingExtension::of(*gameRunner).updateBuildTime(site, 0, false, time);
}

}
