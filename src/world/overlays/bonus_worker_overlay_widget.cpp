/*
 * Turns the remaining production limit into the fill of the bar, and stacks the bar's two sprites.
 */
#include "world/overlays/bonus_worker_overlay_widget.h"

#include "board/model/merge_cell_content.h"
#include "engine/ui/progress_bar.h"
#include "shell/tween/tween_tasks.h"
#include "world/pointers/composite_progress_bar.h"

namespace quarrytide {

void BonusWorkerOverlayWidget::updateContent(const MergeCellContent& content)
{
    if (content.remainingProductionLimit == savedBonusWorkerDuration) return;
    savedBonusWorkerDuration = content.remainingProductionLimit;

    object()->setLocalPosition({0, static_cast<float>(offsetY), 500});
    // 1800 seconds fill half the bar. The cast comes before the division, which would otherwise
    // drop the fraction.
    if (progressBar) progressBar->setValue(static_cast<float>(savedBonusWorkerDuration) / 3600);
    const auto node = UTweenTaskExtensions::getTweenNode(*onePhaseMain);
    // The running blink has to stop first, or two would work on the same node.
    tween->stopAllActions(node);
    tween->runAction(node, CompositeProgressBar::blink());
}

void BonusWorkerOverlayWidget::setDepth(int depth)
{
    // The fill lies one step above its background: a depth of 10 gives 12 and 11.
    onePhaseMain->depth = depth + 2;
    onePhaseBackGround->depth = depth + 1;
}

}
