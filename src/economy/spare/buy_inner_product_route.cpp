/*
 * A purchase runs in a fixed order: make sure of the price, queue the action and log it, show the
 * result, then answer. When the price can't be met, nothing is queued or logged, but the window
 * still tells of the failure. The coroutine owns the product, the parameters and the event, so the
 * steps can take them by reference.
 */
#include "economy/spare/buy_inner_product_route.h"

#include "backend/player/api_pending_actions.h"
#include "economy/rewards/ensure_enough_coins_route.h"
#include "economy/rewards/ensure_enough_crystals_route.h"
#include "economy/rewards/transaction_benefit_processor.h"
#include "economy/spare/buy_inner_product_action.h"
#include "runtime/routes/call_after.h"
#include "services/analytics/analytics_manager.h"
#include "shell/messages/purchase_pop_up.h"

namespace quarrytide {

void BuyInnerProductRoute::startBuyInnerProductRoute(
    InnerProduct product, Params args, Own<InGameEventInfo> newCurrentEvent, CallbackSuccess callback)
{
    forget(callAfter(buy(std::move(product), std::move(args), std::move(newCurrentEvent)), std::move(callback)));
}

Task<bool> BuyInnerProductRoute::buy(InnerProduct product, Params args, Own<InGameEventInfo> event)
{
    using enum PurchasePopUp::Status;
    // Taken before the wait, so that the result is shown on the scene where the purchase began,
    // even if another one is active by then.
    const Ref<GameScene> scene = GameScene::activeScene();
    const auto confirmationInfo = args.immediateTransaction
        ? std::nullopt
        : TransactionBenefitProcessor::Instance().getConfirmation(product.benefit);

    const bool isEnough = co_await ensurePrice(product, args, event);
    if (isEnough) processTransaction(product, args, event);
    // Without a confirmation, because the transaction is immediate or no processor asks for a
    // window, the answer follows at once.
    if (confirmationInfo) co_await PurchasePopUp::showResult(scene, {isEnough ? Success : Fail, *confirmationInfo});
    co_return isEnough;
}

// Of a product with two prices, only the crystals are made sure of.
Task<bool> BuyInnerProductRoute::ensurePrice(
    const InnerProduct& product, const Params& args, const Own<InGameEventInfo>& event)
{
    // This isn't a coroutine: it returns the task while the route may still be running. The lambda
    // keeps its own copy of the completion, so the answer can arrive after this function has
    // ended.
    const Completion<bool> isEnough;
    const auto answer = [isEnough](bool enough) { isEnough.set(enough); };
    // A crystals price of 0 selects coins, so a free product asks for 0 coins.
    if (product.crystalsPrice < 1)
        EnsureEnoughCoinsRoute::ensureEnough(product.coinsPrice, {args.referer, ""}, event, answer);
    else
        EnsureEnoughCrystalsRoute::ensureEnough(product.crystalsPrice, {args.referer, ""}, event, answer);
    return isEnough.task();
}

// The action both takes the price and gives the bundle.
void BuyInnerProductRoute::processTransaction(
    const InnerProduct& product, const Params& args, const Own<InGameEventInfo>& event)
{
    ApiPendingActions::addAction(make<BuyInnerProductAction>(product));

    AnalyticsManager& analytics = AnalyticsManager::Instance();
    analytics.logProductPurchase(
        GameEconomyType::Earned, product.benefit, product.fullProductId(), args.referer, event);
    // One currency at most is reported. A price of 200 coins is logged as 200 coins, one of 5
    // crystals as 5 crystals, and a free product logs the purchase but no currency usage.
    const bool costsCoins = product.coinsPrice >= 1;
    const int price = costsCoins ? product.coinsPrice : product.crystalsPrice;
    if (price >= 1)
        analytics.logInnerCurrencyUsage(product.fullProductId(), &product.benefit, price,
            costsCoins ? PaymentCurrency::Coins : PaymentCurrency::Crystals, {args.referer, args.refererId}, event);
}

}
