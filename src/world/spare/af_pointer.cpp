/*
 * Fills the card with the name, the energy cost, a style and the state of the rounds. The texts
 * and the style are renewed on each initContent, while the round bar and the countdown are redone
 * only when the respawn time differs from the recorded one.
 */
#include "world/spare/af_pointer.h"

#include "board/model/merge_cell_content.h"
#include "board/model/merge_item.h"
#include "data/translations/translation.h"
#include "shell/widgets/candy_label.h"
#include "shell/widgets/state_layout.h"
#include "world/pointers/centered_timer.h"
#include "world/pointers/composite_progress_bar.h"

namespace quarrytide {

void AFPointer::initContent(const Own<MergeCellContent>& content)
{
    ItemPointer::initContent(content);
    popUpTitle->setText(Translation::_(currentItem().displayName));
    energyCost->setText(std::to_string(currentItem().energyRequired));
    chooseStyle();
    if (currentContent->lastItemRespawn != recordedTime) showRound();
}

void AFPointer::chooseStyle()
{
    using enum AFPopUpStyles;
    // A rest that is still running wins over the rest of the choice. Items that remain give the
    // style without a price. If the content is neither resting nor selected, the previous style
    // stays.
    if (currentContent->lastItemRespawn > BackendTime::Now())
        stateLayout->setState(WithTimer);
    else if (currentContent->idleBehaviourInfo.isSelected)
        stateLayout->setState(currentContent->remainingItems > 0 ? ReadyToBeCollectedNoEnergy : ReadyToBeCollected);
}

void AFPointer::showRound()
{
    const auto rounds = static_cast<int>(currentItem().dynamicRespawnTimer.size());
    const int round = currentContent->remainingProductionLimit;
    // A count that reaches the number of rounds is shown as 0: with 3 rounds, counts 0 to 2 pass
    // unchanged and 3 becomes 0.
    compositeProgressBar->updateProgress(round < rounds ? round : 0, rounds, tween, CompositeProgressBar::blink());
    recordedTime = currentContent->lastItemRespawn;
    centeredTimer->initTimer(recordedTime, TimeFormatType::FullDigits);
}

void AFPointer::setDepth(int basicDepth)
{
    ItemPointer::setDepth(basicDepth + 10);
    compositeProgressBar->setDepth(basicDepth + 11);
    centeredTimer->setDepth(basicDepth + 12);
}

}
