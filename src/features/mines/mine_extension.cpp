/*
 * Runs the steps of a mine: a tap finishes a running timer early, collects a ready drop or starts
 * the next step, depending on the timer and the remaining items. Once a worker stands on a
 * finished step, rechargeCell() fills the drop and moves the item to its next phase. That path is
 * separate from taps and is also called when the cell's view updates, so its checks must let
 * repeated calls pass without effect.
 */
#include "features/mines/mine_extension.h"

#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_removing_logic.h"
#include "board/rules/controllers_extensions.h"
#include "board/rules/merge_move_result.h"
#include "board/rules/merge_rules.h"
#include "economy/records/currencies.h"
#include "features/bonus_worker/bonus_worker_extension.h"
#include "features/work/item_timer.h"
#include "popups/complete_now/complete_now_route.h"

namespace quarrytide {

bool MineExtension::isCorrectFeature(const Own<MergeCellContent>& content) const
{
    return content && content->item->specialItemType == SpecialItemType::SourceMine;
}

bool MineExtension::onCellClick(const Own<MergeCell>& cell, CellClickType clickType, Ref<CellContentRenderer> view)
{
    const auto mine = contentOf(cell);
    // Timers can't be judged without a valid time, so the tap then changes nothing.
    if (!mine || !BackendTime::isTimeValid()) return false;

    if (ItemTimer::runs(*mine))
        tryFinishImmediately(cell);
    else if (ItemTimer::isOver(*mine)) {
        // A normal mine must end its animation before it gives its drop, but a reload mine may
        // give it at once. With no items left, only a press on the pointer counts, so a tap that
        // merely selects the mine does not start a step.
        const bool canDrop = !mine->isOnAnimation.value() || MergeRules::hasMineLevelLogicReload(mine);
        if (mine->remainingItems > 0 && canDrop && mergeMechanics().removeItemOnClick(cell))
            gameRunner->triggerFeatureOnMergeItemStatusChange(mine, RefererCategory::RemovePhase, view);
        else if (mine->remainingItems == 0 && clickType == CellClickType::Pointer)
            mergeMechanics().removeItemOnClick(cell);
    }
    // The cell is refreshed after either branch, even when nothing was removed.
    refresh(cell);
    return false;
}

bool MineExtension::rechargeCell(const Own<MergeCell>& cell)
{
    const auto mine = contentOf(cell);
    if (!MergeRules::containsPhases(mine) || !hasWorkerOnFinishedStep(mine)) return false;
    // fillDrop() stands last so that it is tried only when the other conditions hold. If it fails,
    // the phase stays and no event is sent.
    if (mine->isOnAnimation.value() || !fillDrop(*mine)) return false;

    // The event goes out before the phase changes, since getBuildingTime() reads the current phase
    // and would otherwise report another step's duration.
    ControllersExtensions::registerFireEvent(
        *gameRunner, {TableEventType::MineReloaded, static_cast<int>(getBuildingTime(mine)), cell});
    forget(gameRunner->mergeRemovingLogic->changeItemPhase(cell));
    gameRunner->refreshTutorials(MergeMoveResult(MoveType::MineRecharged));
    return true;
}

int64_t MineExtension::getBuildingTime(const Own<MergeCellContent>& content)
{
    // Content without phase data counts as taking 0 milliseconds.
    const PhaseData* phase = MergeRules::getCorrectPhaseData(content);
    return phase ? phase->phaseDuration : 0;
}

void MineExtension::tryFinishImmediately(const Own<MergeCell>& cell)
{
    if (ItemTimer::isFreeToFinish(*cell->content()))
        finishStepForFree(cell);
    else
        CompleteNowRoute::plan("Mine_CompleteNow", gameRunner, cell->content(), CompleteNowStyles::CrystalsAndStop);
}

void MineExtension::onBonusWorkerClick(const Own<MergeCell>& cell)
{
    BonusWorkerExtension::of(*gameRunner).buildWithBonusWorker(cell);
}

}
