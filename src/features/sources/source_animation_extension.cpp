/*
 * Puts a source on the board and lets its view drive the rules. A cell that is shown is first
 * corrected and then offered to the source rules for a recharge, as is a cell whose timer has run
 * out. Those rules decide whether the step is really done, so the calls here make no check of
 * their own. The pointer above the source follows from its timer, its remaining items and the
 * selection.
 */
#include "features/sources/source_animation_extension.h"

#include "board/game/all_feature_assets.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/merge_cell.h"
#include "features/sources/source_extension.h"
#include "features/work/item_timer.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/table_content_renderer.h"
#include "world/overlays/phases_overlay_renderer.h"

namespace quarrytide {

void SourceAnimationExtension::initAnimation(Ref<MergeGameRunner> gameRunner)
{
    WorkAnimationExtension::initAnimation(gameRunner);
    TableContentRenderer& views = tableContentRenderer();
    views.registerPointer(CellPointerType::SourceRemoving, featureAssets()->sourceFeatureAssets.pointerSourceRemoving);
    views.registerOverlayRenderer(MergeOverlayType::RemovingPhases, [] { return make<PhasesOverlayRenderer>(); });
}

void SourceAnimationExtension::initCell(const Own<MergeCell>& cell, Ref<CellContentRenderer> view)
{
    // Comes first, so that the base class sets the cell up with the corrected number of steps.
    SourceExtension::validateCell(cell);
    WorkAnimationExtension::initCell(cell, view);
    triggerRechargeCell(cell); // The step may have ended while the player was away.
}

void SourceAnimationExtension::initOverlays(Ref<CellContentRenderer> view, const Own<MergeCellContent>& content)
{
    WorkAnimationExtension::initOverlays(view, content);
    view->getOrCreateOverlay(MergeOverlayType::RemovingPhases);
}

void SourceAnimationExtension::onTimeUp(const Own<MergeCell>& cell, Ref<CellContentRenderer> view)
{
    // The recharge goes first, so that the update below sees the new items and not the finished
    // step.
    triggerRechargeCell(cell);
    onCellUpdated(cell, view);
}

void SourceAnimationExtension::triggerRechargeCell(const Own<MergeCell>& cell) const
{
    gameRunner()->getLogicExtension(FeatureId::Source)->rechargeCell(cell);
}

void SourceAnimationExtension::updatePointer(const Own<MergeCellContent>& source, CellContentRenderer& view)
{
    // The order counts, as a running timer hides the other states. Without one, an empty source
    // shows its price only while selected, and one with 2 items left shows the drop unless it is
    // being animated.
    if (ItemTimer::runs(*source))
        showTimer(view);
    else if (source->remainingItems == 0 && mergeMechanics().isSelectedCell(source))
        show(CellPointerType::SourceRemoving, view);
    else if (source->remainingItems > 0 && !source->isOnAnimation.value())
        show(CellPointerType::ProducedItem, view);
    else
        view.hidePointer();
}

}
