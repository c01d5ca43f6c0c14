/*
 * Draws a bubble as an overlay over an item whose own picture is hidden, and brings the picture
 * back when the bubble pops. It also passes each cell update to BubbleExtension, which is where an
 * expired bubble gets its chance to burst.
 */
#include "features/bubbles/bubble_animation_extension.h"

#include "board/game/merge_game_runner.h"
#include "board/model/merge_cell.h"
#include "features/bubbles/bubble_extension.h"
#include "features/bubbles/bubble_renderer.h"
#include "world/board_view/table_content_renderer.h"

namespace quarrytide {

void BubbleAnimationExtension::initAnimation(Ref<MergeGameRunner> gameRunner)
{
    WorkAnimationExtension::initAnimation(gameRunner);
    tableContentRenderer().registerOverlayRenderer(MergeOverlayType::Bubble, [] { return make<BubbleRenderer>(); });
}

void BubbleAnimationExtension::initCell(const Own<MergeCell>& cell, Ref<CellContentRenderer> view)
{
    // The board may have been saved while the bubble's pop-up was open.
    BubbleExtension::resumeBubble(*cell->content());
    WorkAnimationExtension::initCell(cell, view);
}

void BubbleAnimationExtension::initOverlays(Ref<CellContentRenderer> view, const Own<MergeCellContent>& content)
{
    WorkAnimationExtension::initOverlays(view, content);
    view->activeCellItemPlayAnimation(MergeItemAnimationType::HideItem);
    view->getOrCreateOverlay(MergeOverlayType::Bubble);
    view->refreshOverlays();
}

void BubbleAnimationExtension::onCellUpdated(const Own<MergeCell>& cell, Ref<CellContentRenderer> view)
{
    // True means that the bubble has burst and the cell holds other content by now, so the
    // inherited update must not run with the bubble's view.
    if (!BubbleExtension::of(*gameRunner()).recalculateBubble(cell, view))
        WorkAnimationExtension::onCellUpdated(cell, view);
}

void BubbleAnimationExtension::changeItemPhase(const Own<MergeCell>& cell, ItemPhaseType phase)
{
    // This relies on the cell still holding the bubble's content, because the view is looked up by
    // it.
    if (phase != ItemPhaseType::BubblePopped) return;
    const auto view = gameRunner()->getCellContentRenderer(cell->content());
    view->clearContentRenderer(); // The bubble goes with all other overlays.
    // Undoes the HideItem of initOverlays.
    view->activeCellItemPlayAnimation(MergeItemAnimationType::ShowItem);
}

}
