/*
 * Fills an obstacle's card from the content of its cell with the price, a countdown or a phase's
 * duration, and the progress bar. initContent() compares the content with what it saved at the
 * last call and redraws on a difference, so repeated calls are cheap. A running countdown takes
 * precedence over the duration of the next phase.
 */
#include "world/pointers/obstacle_item_base.h"

#include "board/model/merge_cell_content.h"
#include "shell/widgets/candy_label.h"
#include "shell/widgets/state_layout.h"
#include "world/pointers/centered_timer.h"
#include "world/pointers/composite_progress_bar.h"
#include "world/pointers/part_depth.h"
#include "world/pointers/phase_count.h"

namespace quarrytide {

void ObstacleItemBase::initContent(const Own<MergeCellContent>& content)
{
    const bool isResting = content->lastItemRespawn > BackendTime::Now();
    // The id and the count stay the same when the respawn time passes, so this flag is what lets
    // the card leave the countdown.
    const bool countdownHasEnded = showsCountdown && !isResting;
    if (content->id == savedContentGuid && content->remainingProductionLimit == savedRemainingCount
        && !countdownHasEnded)
        return;
    savedContentGuid = content->id;
    savedRemainingCount = content->remainingProductionLimit;
    showsCountdown = isResting;

    const int phases = phaseCountOf(*content->item);
    // This price stands during a countdown or without phases. Otherwise showPhase() overwrites it
    // with the phase's own.
    showPrice(content->item->energyRequired);
    if (isResting) {
        popUpLayout->setState(ObstaclePopUpStyles::WithTimer);
        centeredTimer->initTimer(content->lastItemRespawn, TimeFormatType::FullDigits);
    } else if (phases > 0) {
        // With 5 phases and 2 left the index is 3, which is the fourth phase.
        _currentPhase = phases - savedRemainingCount;
        showPhase(content->item->removingPhase->getPhaseData(_currentPhase));
    }
    if (phases > 0) compositeProgressBar->updateProgress(_currentPhase, phases, tween, CompositeProgressBar::blink());
}

void ObstacleItemBase::showPhase(const PhaseData& phase)
{
    showPrice(phase.energyCount);
    if (phase.phaseDuration < 1) return popUpLayout->setState(ObstaclePopUpStyles::WithoutTimer);
    popUpLayout->setState(ObstaclePopUpStyles::WithTimer);
    centeredTimer->showCenteredTime(phase.phaseDuration, TimeFormatType::FullDigits);
}

void ObstacleItemBase::showPrice(int energy)
{
    if (priceLabel) priceLabel->setText(std::to_string(energy));
}

void ObstacleItemBase::setDepth(int basicDepth)
{
    setPartDepth(compositeProgressBar, basicDepth + 3);
    setPartDepth(centeredTimer, basicDepth + 3);
    setPartDepth(priceLabel, basicDepth + 3);
}

}
