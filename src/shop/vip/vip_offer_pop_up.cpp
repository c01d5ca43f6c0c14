/*
 * Runs the offer's two buy buttons, its video button and the countdown to the sale's end. A choice
 * starts its work without waiting for it and then hides the pop-up, so the result travels through
 * a copy of the signal.
 */
#include "shop/vip/vip_offer_pop_up.h"

#include "backend/player/api.h"
#include "services/ads/rewarded_video_manager.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/state_layout.h"
#include "shop/sales/sale.h"
#include "shop/vip/vip_buy_button.h"
#include "shop/vip/vip_manager.h"

namespace quarrytide {

void VipOfferPopUp::init()
{
    stateLayout->setState(VipOfferPopUpStyle::SevenDaysOneMonth);
    initButton(*buyButton7Days, VipManager::WEEK_SUBSCRIPTION);
    initButton(*buyButton1Month, VipManager::MONTH_SUBSCRIPTION);
    offerTimer->startTimer(sale->endTime);
}

void VipOfferPopUp::initButton(VipBuyButton& button, const std::string& subscriptionId)
{
    button.init(subscriptionId);
    // Keeps a repeated init() from piling up listeners on the same button.
    button.signalOnClick().RemoveAllListeners();
    button.signalOnClick().AddListener(this, [this, subscriptionId] {
        if (hideStarted()) return;
        forget(VipManager::Instance().buyPremium(subscriptionId, signalOnPurchaseEnd));
        hideInitiated();
    });
}

void VipOfferPopUp::onRvClick()
{
    // Ignores a click once the pop-up has begun to hide, as the buy buttons do.
    if (hideStarted()) return;
    const auto referer = GameRewardedVideo::createReferer(VideoAdReferrer::VipAccount, VipManager::getInGameInfo());
    // Captures the signal and not the pop-up, which may be gone when the video ends.
    GameRewardedVideo::Viewer().showVideoAndLoadNextRoute(referer, [onEnd = signalOnPurchaseEnd](bool success) {
        // The grant is saved in the player's record, so it needs a current player, which may be
        // missing during a new log-in.
        if (!success || !Api::Instance().currentPlayer()) return;
        VipManager::Instance().addTrialVip();
        onEnd.Invoke(true);
    });
    hideInitiated();
}

}
