/*
 * Fills and refreshes the card of an item that is cleared away for energy. initContent runs
 * whenever content is handed to the card, and leaves the time, price and bar alone as long as
 * showsCurrentState finds that they still fit. Otherwise it saves the content's id and remaining
 * count first, because showPriceAndTime and remainingShare work from that saved count.
 */
#include "world/pointers/to_remove_item_pointer.h"

#include "board/model/merge_cell_content.h"
#include "board/model/merge_item.h"
#include "data/translations/translation.h"
#include "engine/ui/progress_bar.h"
#include "engine/ui/sprite.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/candy_label.h"
#include "world/pointers/centered_timer.h"
#include "world/pointers/part_depth.h"
#include "world/pointers/phase_count.h"

namespace quarrytide {

void ToRemoveItemPointer::initContent(const Own<MergeCellContent>& content)
{
    ItemPointer::initContent(content);
    popUpTitle->setText(Translation::_(currentItem().displayName));
    if (showsCurrentState()) return;

    savedContentGuid = currentContent->id;
    savedRemainingCount = currentContent->remainingProductionLimit;
    showPriceAndTime();
    if (progressBar) progressBar->setValue(remainingShare());
}

// The id and the remaining count must match what was saved. A countdown that was set must also end
// at the content's respawn time and still lie ahead, so a card whose countdown has run out is
// filled again with a plain duration.
bool ToRemoveItemPointer::showsCurrentState() const
{
    if (currentContent->id != savedContentGuid || currentContent->remainingProductionLimit != savedRemainingCount)
        return false;
    const BackwardTimer& countdown = *centeredTimer->timer;
    const BackendTime endTime = currentContent->lastItemRespawn;
    return !countdown.isSet() || (countdown.endTime() == endTime && endTime > BackendTime::Now());
}

void ToRemoveItemPointer::showPriceAndTime()
{
    const MergeItem& item = currentItem();
    int price = item.energyRequired;
    if (currentContent->lastItemRespawn > BackendTime::Now()) {
        centeredTimer->initTimer(currentContent->lastItemRespawn, TimeFormatType::FullDigits);
    } else if (const int phases = phaseCountOf(item)) {
        // The count runs down while the phase index runs up: of 3 phases, 3 remaining gives index
        // 0 and 1 remaining gives index 2.
        const PhaseData& phase = item.removingPhase->getPhaseData(phases - savedRemainingCount);
        price = phase.energyCount;
        centeredTimer->showCenteredTime(phase.phaseDuration, TimeFormatType::FullDigits);
    } else {
        centeredTimer->showCenteredTime(item.productionBatchRespawn, TimeFormatType::FullDigits);
    }
    if (priceLabel) priceLabel->setText(std::to_string(price));
}

float ToRemoveItemPointer::remainingShare() const
{
    const auto remaining = static_cast<float>(savedRemainingCount);
    if (const int phases = phaseCountOf(currentItem())) return remaining / static_cast<float>(phases);
    // Without phases, one is added on both sides so that the bar doesn't run empty: with a limit
    // of 4, 4 remaining gives 5/5 and 0 remaining still gives 1/5.
    return (remaining + 1) / static_cast<float>(currentItem().productionLimit + 1);
}

void ToRemoveItemPointer::setDepth(int basicDepth)
{
    ItemPointer::setDepth(basicDepth);
    setPartDepth(centeredTimer, basicDepth);
    setPartDepth(buttonText, basicDepth + 3);
    if (progressBar) setPartDepth(progressBar->foreground, basicDepth + 3);
    setPartDepth(priceLabel, basicDepth + 3);
    setPartDepth(iconSprite, basicDepth + 500);
}

}
