/*
 * Takes a source through its cycle: a tap pays for a step, the step runs on a timer, its end fills
 * the drop, and later taps empty it. A tap is judged by that state, so the same tap can finish a
 * step, drop items or order the next step. rechargeCell closes a step, whether it is called from a
 * tap here or from the view when time is up.
 */
#include "features/sources/source_extension.h"

#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_removing_logic.h"
#include "board/rules/merge_rules.h"
#include "economy/records/currencies.h"
#include "features/work/item_timer.h"
#include "popups/complete_now/complete_now_route.h"

#include <algorithm>

namespace quarrytide {

// A source in a bubble is no source yet, or it would take the tap that buys it free.
bool SourceExtension::isCorrectFeature(const Own<MergeCellContent>& content) const
{
    return content && content->item->specialItemType == SpecialItemType::Source
        && !MergeRules::isBubbleContent(content);
}

bool SourceExtension::onCellClick(const Own<MergeCell>& cell, CellClickType clickType, Ref<CellContentRenderer> view)
{
    const auto source = contentOf(cell);
    if (!source) return false;

    bool hasChanged = false;
    if (ItemTimer::runs(*source)) {
        hasChanged = tryFinishImmediately(cell);
    } else {
        // A first tap is enough to drop items, but a new step is only paid for by a second tap or
        // one on the pointer.
        if (source->remainingItems > 0 && !source->isOnAnimation.value()) hasChanged = dropItems(cell, view);
        const bool isOrder = clickType == CellClickType::Second || clickType == CellClickType::Pointer;
        // The count is read again after the drop. If the tap took the last item, it went from 1 to
        // 0, and without the test of hasChanged the same tap would also pay for the next step.
        if (isOrder && source->remainingItems == 0 && !hasChanged)
            hasChanged = mergeMechanics().removeItemOnClick(cell) && rechargeCell(cell); // A step may take no time.
    }

    if (hasChanged)
        refresh(cell);
    else
        refreshPointer(cell);
    return false;
}

bool SourceExtension::dropItems(const Own<MergeCell>& cell, Ref<CellContentRenderer> view)
{
    const auto source = contentOf(cell);
    const bool hasDropped = mergeMechanics().removeItemOnClick(cell);
    if (hasDropped) gameRunner->triggerFeatureOnMergeItemStatusChange(source, RefererCategory::RemovePhase, view);
    // The selection goes even when nothing was dropped.
    mergeMechanics().hideSelectedCell();
    return hasDropped;
}

bool SourceExtension::rechargeCell(const Own<MergeCell>& cell)
{
    const auto source = contentOf(cell);
    // fillDrop comes last, so that a source without phases or with an unfinished step gets no
    // items.
    if (!MergeRules::containsPhases(source) || !hasWorkerOnFinishedStep(source) || !fillDrop(*source)) return false;
    // The phase change is not waited for; true means that it was started.
    forget(gameRunner->mergeRemovingLogic->changeItemPhase(cell));
    return true;
}

bool SourceExtension::tryFinishImmediately(const Own<MergeCell>& cell)
{
    const auto source = contentOf(cell);
    // Asked first, so that a step that can end for free never leads to the offer for crystals.
    if (ItemTimer::isFreeToFinish(*source)) {
        finishStepForFree(cell);
        return true;
    }
    if (source->tag != MergeCellContentTag::WorkerAssigned) return false;
    CompleteNowRoute::plan("Source_CompleteNow", gameRunner, source, CompleteNowStyles::CrystalsAndStop);
    // True says that the offer was planned, not that the player took it.
    return true;
}

void SourceExtension::validateCell(const Own<MergeCell>& cell)
{
    const auto source = contentOf(cell);
    if (!MergeRules::containsPhases(source)) return;
    const int phases = static_cast<int>(source->item->removingPhase->phases.size());
    // Only ever lowers the count: with 3 phases, a stored 5 becomes 3 and a stored 2 stays.
    source->remainingProductionLimit = std::min(source->remainingProductionLimit, phases);
}

}
