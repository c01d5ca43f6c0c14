#include "shop/piggy_bank/piggy_event_route.h"

#include "economy/rewards/transaction_benefit_processor.h"
#include "engine/core/waits.h"
#include "shell/widgets/candy_button.h"
#include "shop/payments/payment_route.h"
#include "shop/piggy_bank/piggy_bank_analytics.h"
#include "shop/piggy_bank/piggy_event_manager.h"
#include "shop/piggy_bank/piggy_event_pop_up.h"

namespace quarrytide {

// A route that has waited behind another one may find the bank bought, and mustn't offer it again.
Task<> PiggyEventRoute::startRoute(Ref<PiggyEventManager> manager)
{
    return manager->isSettled() ? finishedTask() : make<PiggyEventRoute>(manager)->openPopUp();
}

PiggyEventRoute::PiggyEventRoute(Ref<PiggyEventManager> manager)
    : manager(manager)
    , gameRunner(manager->gameRunner)
{
}

Task<> PiggyEventRoute::openPopUp()
{
    co_await PopUp::show<PiggyEventPopUp>(GameScene::activeScene(), [this](Ref<PiggyEventPopUp> popUp) {
        currentPopUp = popUp;
        popUp->init(ownOf(*this));
        popUp->purchaseButton->signalOnClick.AddListener(this, [this] { forget(onRealMoneyButtonCLicked()); });
    });
}

Task<> PiggyEventRoute::onRealMoneyButtonCLicked()
{
    PiggyBankAnalytics::logPiggyBankEvent(PiggyBankAnalyticsEvents::BuyOutPressed);
    const Offer offer{manager->getPaymentCrystalCount(), manager->getDuePrizes()};
    PaymentRoute::Params params(
        manager->getPaymentProductId(), {manager->getPurchaseReferer().referer, ""}, manager->getInGameEventInfo());
    params.showSuccessConfirmation = false;
    co_await processResult(co_await GameScene::activeScene()->paymentRoute().buy(params), offer);
}

Task<> PiggyEventRoute::processResult(bool result, Offer offer)
{
    if (!result) co_return PiggyBankAnalytics::logPiggyBankEvent(PiggyBankAnalyticsEvents::BuyOutFailed);

    // A long stay in the store ends in a new log-in, which brings a new manager.
    while (!PiggyEventManager::Instance().isBoardOpen()) co_await nextFrame();

    // The backend has credited one crystal, which is all that the price list knows of the bank.
    const auto benefit = TransactionBenefit::crystalsBenefit(offer.crystals - 1);
    TransactionBenefitProcessor::Instance().applyBenefitOnClient(GameEconomyAnalyticsType::Standalone, benefit,
        manager->getPurchaseReferer().referer, manager->getInGameEventInfo(), "", GameEconomyType::Earned);
    PiggyEventManager::Instance().finishPiggyEvent();

    if (currentPopUp) co_await currentPopUp->showBuyOut(offer.prizes, benefit);
}

}
