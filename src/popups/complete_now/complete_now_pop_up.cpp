/*
 * Drives the pop-up that counts an item's timer down. init() shows the item and, only if its timer
 * runs, binds the buttons and starts the countdown. Each timer update then chooses the buttons,
 * the crystal price and the captions from the time left. A tap only raises one of the pop-up's
 * signals, which its route listens to.
 */
#include "popups/complete_now/complete_now_pop_up.h"

#include "board/game/merge_mechanics.h"
#include "board/model/merge_item.h"
#include "data/translations/translation.h"
#include "features/building/building_extension.h"
#include "features/work/item_timer.h"
#include "popups/pieces/countdown_plate.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/state_layout.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/item_viewers.h"

namespace quarrytide {

Task<bool> CompleteNowPopUp::createPopUp(Ref<GameScene> parent, Params params, Fill<CompleteNowPopUp> callback)
{
    return show<CompleteNowPopUp>(parent, initThen(callback, params));
}

void CompleteNowPopUp::init(const Params& params)
{
    args = params;
    setStyle(args.style);
    if (args.currentRenderer) content = args.currentRenderer->currentContent;
    // Without a renderer there is no content: the pop-up keeps the style it was given, and its
    // buttons stay unbound.
    if (!content) return;
    itemName->setText(Translation::_(content->item->displayName));
    ItemViewers::show(*itemPicture, *content->item);
    if (!ItemTimer::runs(*content)) return;

    bindButtons();
    const auto context = object()->addComponent<RootSubjectContext>();
    timer->startTimer(content->lastItemRespawn, TimeFormatType::FullDigits);
    timer->signalOnTimerUpdate.subscribe(context, [this] { onTimerUpdate(); });
    timer->signalOnTimeUp.subscribe(context, [this] { hideInitiated(); });
    // The first update is made by hand, so that the buttons and the price don't have to wait for
    // the timer's first signal.
    onTimerUpdate();
}

void CompleteNowPopUp::bindButtons()
{
    crystalsSpeedUpButton->signalOnClick.AddListener(onCrystalSpeedUp);
    freeSpeedUp->signalOnClick.AddListener(onFreeSpeedUp);
    adSpeedUp->signalOnClick.AddListener(onAdSpeedUp);
    cancel->signalOnClick.AddListener(onCancellation);
}

void CompleteNowPopUp::onTimerUpdate()
{
    // The price comes from the mechanics of an open board, so updates that arrive after it has
    // closed, or once hiding has begun, are dropped.
    if (hideStarted() || !args.mechanics || !args.mechanics->isBoardOpen()) return;
    const int64_t timeLeft = ItemTimer::timeLeft(*content);
    // At zero the last style stays; the closing is left to signalOnTimeUp.
    if (timeLeft <= 0) return;

    setStyle(getPopStyle(timeLeft));
    crystalsSpeedUpButton->setCoinsQuantity(args.mechanics->getSpecialItemSpeedUpPrice(content));
    if (args.buildingExtension) captionAdButton(timeLeft);
    timerLayout->setState(timeLeft > MergeItem::hours(1) ? CompleteNowTimerStyles::MoreThanAnHour
                                                         : CompleteNowTimerStyles::MoreThanAnMinute);
}

CompleteNowStyles CompleteNowPopUp::getPopStyle(int64_t timeLeft) const
{
    using enum CompleteNowStyles;
    // This is tested first, so close to the end the free button replaces crystals, video and stop
    // alike.
    if (timeLeft < ItemTimer::TO_FINISH_IMMEDIATELY) return WithFreeButton;

    const bool canStop = content->tag == MergeCellContentTag::WorkerAssigned
        || content->tag == MergeCellContentTag::ConstructionInProgress;
    // A video needs a construction, a caller that allows ads and a time left that the extension
    // accepts. If one of them is missing, the choice falls back to crystals, with or without the
    // stop.
    if (args.buildingExtension && args.canUseAds && BuildingExtension::canSpeedUpForRV(timeLeft))
        return canStop ? CrystalsStopAndAd : CrystalsAndAd;
    return canStop ? CrystalsAndStop : OnlyCrystalsButton;
}

void CompleteNowPopUp::setStyle(CompleteNowStyles newStyle)
{
    style = newStyle;
    layout->setState(newStyle);
}

void CompleteNowPopUp::captionAdButton(int64_t timeLeft)
{
    const int64_t skipped = BuildingExtension::getBuildingAdsTime(content);
    // If a video skips 30 minutes and 45 are left, the button names the skipped time. With 20 left
    // the video would end the work, so the button says "Finish".
    if (timeLeft >= skipped) return adSpeedUp->setButtonText(BuildingExtension::getFormatAdsTimeLeft(skipped));
    adSpeedUp->buttonStyle = CandyButton::Style::TitleWithWatchVideoMainFont;
    adSpeedUp->setButtonText(Translation::_("Finish"));
}

}
