/*
 * Holds the two lives of a field. A growing field is harvested, which takes one from
 * remainingProductionLimit and restarts the timer, and rechargeCell fills it again when that is
 * over. A withered field is cleared by a worker, whom rechargeCell releases once the step is
 * finished. Both use remainingItems and lastItemRespawn, so the kind of field has to be known
 * before these are read.
 */
#include "features/crops/crops_extension.h"

#include "board/controllers/i_workers_controller.h"
#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_production_logic.h"
#include "board/rules/merge_rules.h"
#include "features/work/item_timer.h"
#include "popups/complete_now/complete_now_route.h"
#include "tutorials/onboarding/tutorial_first_produce_items.h"

namespace quarrytide {

bool CropsExtension::isCorrectFeature(const Own<MergeCellContent>& content) const
{
    return MergeRules::hasSubItemsCropsLogic(content) || MergeRules::hasSubItemsCropsRemovingLogic(content);
}

bool CropsExtension::onCellClick(const Own<MergeCell>& cell, CellClickType clickType, Ref<CellContentRenderer>)
{
    const auto field = contentOf(cell);
    if (!field) return false;
    // During the tutorial's lock a tap on the pointer ends here, with the selection taken away and
    // true returned.
    if (clickType == CellClickType::Pointer && !Tutorial_FirstProduceItems::allowCropsPointer()) {
        mergeMechanics().hideSelectedCell();
        return true;
    }

    // A first tap on the field itself only selects or harvests. Ordering a removal or a faster
    // finish takes a second tap or one on the pointer.
    const bool isOrder = clickType == CellClickType::Second || clickType == CellClickType::Pointer;
    if (MergeRules::hasSubItemsCropsRemovingLogic(field)) return onWitheredFieldClick(cell, isOrder);
    onFieldClick(cell, isOrder);
    return false;
}

void CropsExtension::onFieldClick(const Own<MergeCell>& cell, bool isOrder)
{
    if (!ItemTimer::runs(*cell->content())) {
        harvest(cell);
        return refresh(cell);
    }
    if (isOrder) CompleteNowRoute::plan("Crops_CompleteNow", gameRunner, cell->content());
    refreshPointer(cell);
}

// What doesn't fit on the board stays on the field, which then remains ripe.
void CropsExtension::harvest(const Own<MergeCell>& cell)
{
    const auto field = contentOf(cell);
    // When the items can't be produced, nothing below may run, or the player would lose a harvest
    // without getting it.
    if (!mergeMechanics().produceItemsOnClick(cell)) return;

    --field->remainingProductionLimit;
    // rechargeCell refills a growing field only at zero, so this has to be cleared along with
    // setting the new timer.
    field->remainingItems = 0;
    field->lastItemRespawn = BackendTime::Now() + field->item->productionBatchRespawn;
    mergeMechanics().updateActiveTable();
    mergeMechanics().hideSelectedCell();
    gameRunner->refreshTutorials(MergeMoveResult::createForCell(MoveType::CellCropsProduceContent, cell));
}

bool CropsExtension::onWitheredFieldClick(const Own<MergeCell>& cell, bool isOrder)
{
    const auto field = contentOf(cell);
    // Items on a withered field mean that its removal is already paid for.
    const bool isPaid = field->remainingItems > 0;
    if (isPaid && !ItemTimer::runs(*field)) return gameRunner->mergeProductionLogic->produceOnRemoving(cell);

    if (isPaid && ItemTimer::isFreeToFinish(*field)) {
        // Moving the end to the present finishes the step, so the recharge that follows can act on
        // it.
        field->lastItemRespawn = BackendTime::Now();
        mergeMechanics().rechargeCell(cell);
        refresh(cell);
    } else if (isOrder && !ItemTimer::runs(*field) && mergeMechanics().removeItemOnClick(cell)) {
        refresh(cell);
    } else {
        refreshPointer(cell);
    }
    return false;
}

bool CropsExtension::rechargeCell(const Own<MergeCell>& cell)
{
    const auto field = contentOf(cell);
    if (!field) return false;
    if (field->remainingItems == 0 && !ItemTimer::runs(*field) && MergeRules::hasSubItemsCropsLogic(field)) {
        fillDrop(*field);
        return true;
    }
    // For a withered field, this is the condition for sending the worker home. Without it, each
    // refresh would fill the field and release a worker.
    if (!hasWorkerOnFinishedStep(field)) return false;

    fillDrop(*field);
    workersController().releaseWorker(field, field->item->productionBatchRespawn, gameRunner->currentTableId());
    field->lastItemRespawn = BackendTime::Now();
    return true;
}

}
