#include "shop/piggy_bank/piggy_event_route.h"

#include "economy/records/transaction_benefit.h"
#include "shell/widgets/candy_button.h"
#include "shop/payments/payment_route.h"
#include "shop/piggy_bank/piggy_bank_analytics.h"
#include "shop/piggy_bank/piggy_event_manager.h"
#include "shop/piggy_bank/piggy_event_pop_up.h"

namespace quarrytide {

// A route that has waited behind another one may find the bank bought, and mustn't offer it again.
Task<> PiggyEventRoute::startRoute(Ref<PiggyEventManager> manager)
{
    manager->finishIfPaid();
    return manager->isSettled() ? finishedTask() : make<PiggyEventRoute>(manager)->openPopUp();
}

PiggyEventRoute::PiggyEventRoute(Ref<PiggyEventManager> manager)
    : manager(manager)
    , gameRunner(manager->gameRunner)
{
}

Task<> PiggyEventRoute::openPopUp()
{
    co_await PiggyEventPopUp::createPopUp(GameScene::activeScene(), ownOf(*this), [this](Ref<PiggyEventPopUp> popUp) {
        currentPopUp = popUp;
        popUp->purchaseButton->signalOnClick.AddListener(this, [this] { forget(onRealMoneyButtonCLicked()); });
    });
}

// The payment itself carries the crystals, so the backend credits them even when the game ends in the store.
Task<> PiggyEventRoute::onRealMoneyButtonCLicked()
{
    if (manager->finishIfPaid()) co_return currentPopUp->hide();
    PiggyBankAnalytics::logPiggyBankEvent(PiggyBankAnalyticsEvents::BuyOutPressed);
    const Offer offer{manager->getPaymentCrystalCount(), manager->getDuePrizes()};
    PaymentRoute::Params params(
        manager->getPaymentProductId(), {manager->getPurchaseReferer().referer, ""}, manager->getInGameEventInfo());
    params.additionalInfo.fixedBenefit = TransactionBenefit::crystalsBenefit(offer.crystals);
    params.showSuccessConfirmation = false;
    co_await processResult(co_await GameScene::activeScene()->paymentRoute().buy(params), offer);
}

Task<> PiggyEventRoute::processResult(bool result, Offer offer)
{
    if (!result) co_return PiggyBankAnalytics::logPiggyBankEvent(PiggyBankAnalyticsEvents::BuyOutFailed);

    // A long stay in the store ends in a new log-in. Its manager finds the payment in the player record.
    if (!manager->isInstanceActive()) co_return;

    manager->finishPiggyEvent();
    if (currentPopUp)
        co_await currentPopUp->showBuyOut(offer.prizes, TransactionBenefit::crystalsBenefit(offer.crystals));
}

}
