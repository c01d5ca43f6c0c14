/*
 * Takes the price of one offer and hands over its bundle, in two stages. startInGamePurchase waits
 * until securePayment reports that the player can pay, then asks the caller's last check. After
 * that processInGamePurchase subtracts the price, credits the bundle, runs the caller's follow-up
 * and reports success. A video or real money is settled wholly in the first stage, so spendPrice
 * subtracts nothing for them. Both stages read the same const offer, referer and event info.
 */
#include "shop/market/in_game_purchase_route.h"

#include "board/rules/table_event_manager.h"
#include "economy/rewards/coins_manager.h"
#include "economy/rewards/crystals_manager.h"
#include "economy/rewards/ensure_enough_coins_route.h"
#include "economy/rewards/ensure_enough_crystals_route.h"
#include "economy/rewards/transaction_benefit_processor.h"
#include "services/ads/rewarded_video_manager.h"
#include "shell/scenes/game_scene.h"
#include "shop/market/in_game_purchase.h"
#include "shop/payments/payment_route.h"

namespace quarrytide {

InGamePurchaseRoute::InGamePurchaseRoute(
    Own<InGamePurchase> purchase, PurchaseReferer referer, Own<InGameEventInfo> eventInfo)
    : purchase(std::move(purchase))
    , referer(std::move(referer))
    , eventInfo(std::move(eventInfo))
{
}

Task<> InGamePurchaseRoute::startInGamePurchase(
    std::function<bool()> canProcessOnEnough, PostTransaction postTransaction, CallbackSuccess result)
{
    // The wait may be long, so the caller's check comes after it and judges the state at that
    // moment. It isn't asked at all when the payment wasn't secured. Either refusal ends in
    // result(false) before spendPrice has run.
    if (co_await securePayment() && canProcessOnEnough())
        forget(processInGamePurchase(std::move(postTransaction), std::move(result)));
    else
        result(false);
}

// ---- Being able to pay --------------------------------------------------------------------------------------------

Task<bool> InGamePurchaseRoute::securePayment() const
{
    switch (purchase->paymentCurrency) {
    case PaymentCurrency::Coins:
        return EnsureEnoughCoinsRoute::ensureEnoughInStore(purchase->price, referer, eventInfo);
    case PaymentCurrency::Crystals:
        return EnsureEnoughCrystalsRoute::ensureEnoughInStore(purchase->price, referer, eventInfo);
    case PaymentCurrency::Ads:
        return watchVideo();
    case PaymentCurrency::RealMoney:
        return payRealMoney();
    // A currency without a case counts as one that can't be paid with, so the purchase ends with
    // result(false).
    default:
        return finishedTask(false);
    }
}

Task<bool> InGamePurchaseRoute::watchVideo() const
{
    return GameRewardedVideo::Viewer().showVideoAndLoadNextRoute(
        GameRewardedVideo::createReferer(VideoAdReferrer::AdPurchase, eventInfo));
}

Task<bool> InGamePurchaseRoute::payRealMoney() const
{
    PaymentRoute::Params params(PaymentParams(referer.referer, ""), eventInfo);
    params.product = purchase->realMoneyProduct;
    // The store product says what is charged, while the offer's own id travels along as extra
    // information.
    params.additionalInfo.extraId = purchase->productId;
    params.showSuccessConfirmation = false;
    return GameScene::activeScene()->paymentRoute().buy(std::move(params));
}

// ---- Paying -------------------------------------------------------------------------------------------------------

Task<> InGamePurchaseRoute::processInGamePurchase(PostTransaction postTransaction, CallbackSuccess onFinish)
{
    spendPrice();
    if (purchase->paymentCurrency != PaymentCurrency::RealMoney) // The backend credits what real money buys.
        TransactionBenefitProcessor::give(purchase->benefit, referer.referer, eventInfo, purchase->productId);
    // By now the price is taken and the bundle dealt with, so a failing follow-up must not turn
    // the result into a failure. onFinish stands after the block and is reached in both cases.
    try {
        co_await postTransaction();
    } catch (const std::exception& error) {
        logException(error); // The player has the goods all the same.
    }
    onFinish(true);
}

void InGamePurchaseRoute::spendPrice() const
{
    const int price = purchase->price;
    // An offer at price 0 isn't flagged as a market purchase, even when it is a market offer.
    const bool isMarketPurchase = purchase->isMarketOffer() && price > 0;
    if (purchase->paymentCurrency == PaymentCurrency::Coins) {
        CoinsManager::Instance().subtractCoins(
            purchase->productId, price, referer.referer, &purchase->benefit, eventInfo, isMarketPurchase);
        TableEventManager::Instance().fireEvent({TableEventType::CoinsSpent, price});
    } else if (purchase->paymentCurrency == PaymentCurrency::Crystals) {
        CrystalsManager::Instance().subtractCrystals(
            purchase->productId, price, referer.referer, &purchase->benefit, eventInfo, isMarketPurchase);
        TableEventManager::Instance().fireEvent({TableEventType::CrystalsSpent, price});
    }
}

}
