/*
 * Redraws the phase bar when the remaining count changes: a composite bar for several phases, or a
 * blink on the single bar for one.
 */
#include "world/overlays/phases_overlay_widget.h"

#include "board/model/merge_cell_content.h"
#include "shell/tween/tween_tasks.h"
#include "world/pointers/composite_progress_bar.h"
#include "world/pointers/phase_count.h"

namespace quarrytide {

void PhasesOverlayWidget::updateContent(const MergeCellContent& content)
{
    if (content.remainingProductionLimit == savedRemainingCount) return;
    savedRemainingCount = content.remainingProductionLimit;

    const int phases = phaseCountOf(*content.item);
    if (phases > 1) {
        onePhaseMain->object()->setActive(false);
        onePhaseBackGround->object()->setActive(false);
        // With 3 phases and 2 remaining, the bar is told that 1 of 3 is done.
        compositeProgressBar->updateProgress(
            phases - savedRemainingCount, phases, tween, CompositeProgressBar::blink());
    } else {
        const auto node = UTweenTaskExtensions::getTweenNode(*onePhaseMain);
        // The earlier blink ends first, or two would run on the same node.
        tween->stopAllActions(node);
        tween->runAction(node, CompositeProgressBar::blink());
    }
}

void PhasesOverlayWidget::setDepth(int depth)
{
    onePhaseMain->depth = depth + 2;
    onePhaseBackGround->depth = depth + 1;
    compositeProgressBar->setDepth(depth);
}

}
