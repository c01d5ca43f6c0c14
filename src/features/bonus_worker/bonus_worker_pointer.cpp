/*
 * Fills the card from the worker's content. The name is set on each call, but the time and the bar
 * are redrawn only when the content's id or its seconds differ from the saved ones.
 */
#include "features/bonus_worker/bonus_worker_pointer.h"

#include "board/game/merge_mechanics.h"
#include "board/model/merge_cell_content.h"
#include "board/model/merge_item.h"
#include "data/translations/translation.h"
#include "engine/ui/progress_bar.h"
#include "engine/ui/sprite.h"
#include "shell/widgets/candy_label.h"
#include "world/pointers/centered_timer.h"
#include "world/pointers/part_depth.h"

namespace quarrytide {

void BonusWorkerPointer::initContent(const Own<MergeCellContent>& content)
{
    ItemPointer::initContent(content);
    popUpTitle->setText(Translation::_(currentItem().displayName));

    const int64_t seconds = currentContent->remainingProductionLimit;
    if (currentContent->id == savedContentGuid && seconds == savedBonusWorkerDuration) return;
    savedContentGuid = currentContent->id;
    savedBonusWorkerDuration = seconds;
    // The content counts in seconds and the timer takes milliseconds, so 1800 becomes 1800000.
    centeredTimer->showCenteredTime(seconds * 1000, TimeFormatType::FullDigits);
    // The bar takes a share of the full working time: half of the seconds left gives 0.5.
    progressBar->setValue(static_cast<float>(seconds) / MergeMechanics::FULL_BONUS_WORKER_SECONDS);
}

void BonusWorkerPointer::setDepth(int basicDepth)
{
    ItemPointer::setDepth(basicDepth);
    setPartDepth(progressBar->foreground, basicDepth + 3);
    setPartDepth(centeredTimer, basicDepth);
}

}
