/*
 * Takes an obstacle through its phases: a payment starts the timer and fixes how many items the
 * phase drops, the end of the timer frees the worker and plays an animation, and getNext names the
 * items one by one. The steps meet in the cell's content, where lastItemRespawn is the end of the
 * timer, remainingItems the items still owed and remainingProductionLimit the phases still left.
 * The timer has to be started before getNext is asked, because the position of the next item is
 * worked out from remainingItems.
 */
#include "board/game/merge_removing_logic.h"

#include "board/controllers/i_workers_controller.h"
#include "board/electors/i_electors_controller.h"
#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/rules/merge_rules.h"
#include "runtime/util/scope_exit.h"
#include "services/pushes/push_notifications_manager.h"
#include "world/feedback/merge_animations_logic.h"

namespace quarrytide {

namespace {

constexpr auto builderPushId = NotificationsInfoHolder::PUSH_ID_BUILDER_FREE;

// The content's id seeds the amount, so the start of the timer and the payout agree on it.
int dropAmountOf(const PhaseData& phase, const Own<MergeCellContent>& content)
{
    return phase.itemQuantity.getDropAmount(content->id, MergeRemovingLogic::getCurrentPhaseIndex(content));
}

bool hasDrops(const MergeItem& item)
{
    return item.producedItems
        && !(item.producedItems->fixedItems.empty() && item.producedItems->producedGroups.empty());
}

}

int MergeRemovingLogic::getCurrentPhaseIndex(const Own<MergeCellContent>& content)
{
    // Phases left count down while the index counts up: of 3 phases, a limit of 3 gives index 0
    // and a limit of 1 gives 2. A limit of 0 gives 3, which is past the last phase.
    return static_cast<int>(content->item->removingPhase->phases.size()) - content->remainingProductionLimit;
}

void MergeRemovingLogic::initItemForRemoving(bool canStartTimer, Own<MergeCell> cell)
{
    if (!canStartTimer) return;
    const auto content = contentOf(cell);
    startTimer(content);
    // Comes after startTimer, because the push is timed to the lastItemRespawn set there.
    if (gameRunner->getController<IWorkersController>()->containsContentId(content))
        PushNotificationsManager::scheduleSimpleNotification(
            builderPushId, content->lastItemRespawn, NotificationsInfoHolder::builderFinished);
    gameRunner->triggerFeatureOnCellUpdated(cell);
    mergeMechanics().updateActiveTable();
    mergeMechanics().onMoveMade(MergeMoveResult::createForCell(MoveType::CellInitRemoving, cell));
}

void MergeRemovingLogic::startTimer(const Own<MergeCellContent>& content) const
{
    if (const PhaseData* phase = MergeRules::getCorrectPhaseData(content)) {
        content->lastItemRespawn = BackendTime::Now() + phase->phaseDuration;
        content->remainingItems = dropAmountOf(*phase, content);
        return;
    }
    // Without phase data the item's own respawn time runs. An item that drops nothing keeps its
    // remainingItems as they were.
    content->lastItemRespawn = BackendTime::Now() + content->item->productionBatchRespawn;
    if (hasDrops(*content->item)) content->remainingItems = MergeRules::getItemsInBatch(content->item, true);
}

Task<> MergeRemovingLogic::changeItemPhase(Own<MergeCell> cell)
{
    const auto content = contentOf(cell);
    const PhaseData* phase = MergeRules::getCorrectPhaseData(content);
    if (!phase) co_return;

    // Cleared before the task first suspends, so the content no longer shows an ended timer while
    // the animation runs.
    content->lastItemRespawn = BackendTime::Unknown;
    gameRunner->getController<IWorkersController>()->releaseWorker(
        content, phase->phaseDuration, gameRunner->currentTableId());
    gameRunner->triggerFeatureChangeItemPhase(ItemPhaseType::UpdatePointer, cell);
    PushNotificationsManager::cancelNotification(builderPushId);
    {
        content->isOnAnimation.setValue(true);
        // Lowers the flag on every way out, also when the animation throws.
        const ScopeExit animationEnded([&content] { content->isOnAnimation.setValue(false); });
        co_await animationsLogic().showSourceProductAnimation(content);
    }
    // The board may have been closed while the animation ran.
    if (isBoardOpen()) gameRunner->triggerFeatureChangeItemPhase(ItemPhaseType::UpdatePointer, cell);
}

NewMergeItem MergeRemovingLogic::getNext(const Own<MergeCellContent>& content, const MergeItem* preferredGeneratedItem,
    IElectorsController& electorsController) const
{
    const PhaseData& phase = content->item->removingPhase->getPhaseData(getCurrentPhaseIndex(content));
    // Counts up as remainingItems counts down: a drop of 5 gives index 0 with 5 left and index 3
    // with 2 left. The production limit must not change in between, or the amount would be that of
    // another phase.
    const int index = dropAmountOf(phase, content) - content->remainingItems;
    const NewMergeItem drawn = phase.producedItems->getNext(index, preferredGeneratedItem, content->id);
    return electorsController.resolve(drawn, content->id, index);
}

}
