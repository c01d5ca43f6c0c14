/*
 * Carries real-money purchases from the request to the confirmation. buyProduct has the backend
 * create a payment and buyInStore sell the product for it; the caller then passes a result that
 * isn't canceled to confirmProduct. Purchases that no flow waits for enter through
 * onRestoredPurchase, wait in notConfirmedPayments, and go through the same confirmProduct in a
 * recurring background pass, which then lists them in paymentResultsToBeDisplayed until they are
 * marked as displayed. A new log-in can replace the manager during a co_await, so the buying flow
 * and the background pass check isInstanceActive before they go on.
 */
#include "shop/payments/payments_manager.h"

#include "backend/client/api_v2.h"
#include "backend/config/game_features.h"
#include "backend/config/pricelist_manager.h"
#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "backend/player/merge_api.h"
#include "economy/rewards/transaction_benefit_processor.h"
#include "runtime/util/u_build.h"
#include "services/analytics/analytics_manager.h"
#include "shell/scenes/game_scene.h"
#include "shop/payments/payment_route.h"
#include "shop/payments/product_id.h"
#include "shop/records/shop_actions.h"
#include "shop/sales/sale_manager.h"
#include "shop/store/subscriptions_core_manager.h"

namespace quarrytide {

namespace {
constexpr int longestWaitForStore = 10'000; // In milliseconds.
// Also in milliseconds, counted from the end of a pass, so the time that the pass itself takes
// comes on top.
constexpr int backgroundPassInterval = 10'000;

constexpr std::array productsWithoutResultWindow{ProductId::InApp_StarterPack, ProductId::InApp_PiggyBank,
    ProductId::InApp_TurnOffAds, ProductId::InApp_DecorDailyBonusOfferLow, ProductId::InApp_DecorDailyBonusOfferMiddle,
    ProductId::InApp_DecorDailyBonusOfferHigh};

PaymentResult canceled(PaymentResult result)
{
    result.canceled = true;
    return result;
}

// Setting canBeTroubleshooted makes PaymentRoute run its repair and try once more. If that attempt
// ends here too, canceledNetworkError selects the no-internet pop-up instead of the result window.
PaymentResult canceledByNetwork(PaymentResult result)
{
    result.canceledNetworkError = result.canBeTroubleshooted = true;
    return canceled(std::move(result));
}

// Needs a result with both a product and a paymentFullInfo, since it dereferences them unchecked.
// The store's transaction id is a separate argument so that a test report can pass a made-up one.
void reportPayment(const PaymentResult& result, std::string storeTransactionId, const Own<InGameEventInfo>& event)
{
    AnalyticsManager::Instance().logRealMoneyPayment(*result.paymentFullInfo,
        result.product->forAnalytics(std::move(storeTransactionId)), result.paymentParams.referer,
        result.paymentParams.refererId, event);
}

// The exception stops here because it would otherwise leave buyProduct after the store has already
// sold the product. PaymentRoute would then take the purchase for a failure and skip
// finishPurchase.
void reportTestPayment(const PaymentResult& result, const Own<InGameEventInfo>& event)
{
    try {
        reportPayment(result, "debugId." + std::to_string(Random::range(0, 1'000'000)), event);
    } catch (const std::exception& error) {
        logException(error);
    }
}

// The callbacks hold their own copy of the result, so they don't depend on the caller's variable.
// The first one dereferences paymentFullInfo, which buyProduct therefore sets before it calls
// buyInStore.
PaymentProvider::TransactionCallbacks callbacksFor(const PaymentResult& result)
{
    return {
        [result] {
            logInfo("[PaymentManager] start transaction");
            AnalyticsManager::Instance().logRealMoneyPaymentInitiated(*result.paymentFullInfo,
                result.product->forAnalytics(), result.paymentParams.referer, result.paymentParams.refererId);
        },
        [] { logInfo("[PaymentManager] finish transaction"); },
    };
}

// Between two log-ins there is no record to confirm it in. The store's report credits the payment then.
bool needsConfirmation(const PaymentFullInfo& payment)
{
    const auto& player = Api::Instance().currentPlayer();
    return player && std::ranges::count(player->coreData->confirmedTransactions, payment.transactionId) == 0;
}
}

// ---- Life cycle ---------------------------------------------------------------------------------------------------

void PaymentsManager::init()
{
    // Without real-money purchases the manager registers no callback and no subscription.
    // buyProduct and waitForStoreIsReady test the same flag themselves.
    if (!GameFeatures::realMoneyInApps) return;
    initPurchases();
    PaymentProvider::Instance().setPendingCallback(
        [this](const Own<InAppProduct>& product) { onRestoredPurchase(product); });
    Api::Instance().playerUpdate.subscribe(context(), [this](const Own<Player>& player) {
        if (player) onPlayerUpdated(*player);
    });
}

// What the store delivers from now on stays pending until the next manager asks for it.
void PaymentsManager::onRelogin()
{
    PaymentProvider::Instance().setPendingCallback(nullptr);
}

void PaymentsManager::initPurchases()
{
    using enum PaymentConfirmationInfo::ConfirmationType;
    // Crystal packs are registered only when the price list knows them, while the products in the
    // second loop need no price list entry.
    for (const char* id : ProductId::InApps_Crystals) {
        const auto product = ProductId::getInAppProduct(id);
        if (product && PricelistManager::Instance().getProductById(id)) registerConfirmationInfo(*product, {Confirm});
    }
    for (const char* id : productsWithoutResultWindow)
        if (const auto product = ProductId::getInAppProduct(id)) registerConfirmationInfo(*product, {NoConfirm});
}

void PaymentsManager::onPlayerUpdated(const Player& player)
{
    if (std::ranges::any_of(player.coreData->transactions, &PaymentBriefInfo::sandbox))
        hasSandboxTransactions.setValue(true);
    SubscriptionsCoreManager::Instance().setActiveSubscriptions(player.coreData->subscriptions);
}

// Polls once per frame and returns nothing, so a caller can't tell a ready store from a timeout
// without asking the provider. It also ends as soon as the backend time becomes invalid, because
// the elapsed time is measured with that clock.
Task<> PaymentsManager::waitForStoreIsReady()
{
    if (!GameFeatures::realMoneyInApps) co_return;
    const BackendTime start = BackendTime::Now();
    while (BackendTime::isTimeValid() && !PaymentProvider::Instance().isSupported()
        && BackendTime::Now().timeSince(start) <= longestWaitForStore)
        co_await nextFrame();
}

// ---- Buying -------------------------------------------------------------------------------------------------------

Task<PaymentResult> PaymentsManager::buyProduct(
    Own<InAppProduct> product, PaymentParams paymentParams, Event currentEvent)
{
    PaymentResult result{.product = product, .paymentParams = paymentParams};
    if (!GameFeatures::realMoneyInApps) {
        logError("InApps are not supported in this build");
        co_return canceled(result);
    }
    const auto request = createPaymentRequest(product, paymentParams);
    if (!request) co_return canceled(result);

    // Queued actions go out before a new payment is created. Among them may be a
    // ConfirmTransactionAction that confirmProduct has queued for an earlier purchase.
    if (!co_await ApiPendingActions::deliverPendingActions(Api::SHORT_TIMEOUT)) co_return canceledByNetwork(result);
    const auto payment = co_await ApiV2::Instance().createPayment(*request);
    if (!isInstanceActive()) co_return canceled(result); // A new log-in has begun, and the shop is gone.
    if (!payment) co_return canceledByNetwork(result);
    // From here on a canceled result carries its payment, and PaymentRoute reports a cancel to
    // analytics only for such results. The earlier exits leave paymentFullInfo empty and so report
    // none.
    result.paymentFullInfo = payment;
    result.paymentId = payment->transactionId.toString();

    result = co_await buyInStore(result);
    if (!result.canceled && debugRealPaymentsAnalytics && UBuild::isDebugBuild())
        reportTestPayment(result, currentEvent);
    co_return result;
}

// A fixedBenefit takes precedence over the price list, which is then not searched at all. A
// missing product or benefit gives an empty optional, and the log names both ids: product "p" with
// child "c" appears as "p/c".
std::optional<CreatePaymentRequest> PaymentsManager::createPaymentRequest(
    const Own<InAppProduct>& product, const PaymentParams& paymentParams)
{
    const std::string productId = product ? product->id : "";
    const TransactionBenefit* benefit = paymentParams.fixedBenefit
        ? &*paymentParams.fixedBenefit
        : PricelistManager::Instance().priceList.getPurchaseBenefit(productId, paymentParams.extraId);
    if (!product || !benefit) {
        logException("Product id not found " + productId + '/' + paymentParams.extraId.value_or(""));
        return {};
    }
    CreatePaymentRequest request;
    request.gameProductId = productId;
    request.storeProductId = product->storeId;
    request.variationId = paymentParams.extraId;
    request.benefit = *benefit;
    return request;
}

Task<PaymentResult> PaymentsManager::buyInStore(PaymentResult result)
{
    auto& provider = PaymentProvider::Instance();
    auto answer = co_await provider.buyProductAsync(result.product, result.paymentId, callbacksFor(result));
    // The payment id travels with the purchase as its payload, which shows whose purchase came
    // back. If payment B is asked for and the payload says A, A goes to the background pass and is
    // confirmed to the store, and the product is then requested again for B.
    if (answer.success && answer.storeProduct.payload() != result.paymentId) {
        // The store has answered with an earlier purchase that it still held. That one was paid for other goods, which
        // its report credits. Taking it for this payment as well would deliver twice for one charge.
        onRestoredPurchase(result.product);
        provider.confirmPayment(answer.storeProduct);
        answer = co_await provider.buyProductAsync(result.product, result.paymentId, callbacksFor(result));
    }
    result.canceled = !answer.success;
    result.canBeTroubleshooted = answer.canBeTroubleshooted;
    result.storeProduct = answer.storeProduct;
    co_return result;
}

// Serves both bought and restored purchases. A restored one has no paymentFullInfo, so it is
// confirmed to the store and ends its sale, but queues no backend action and reports no payment
// here.
void PaymentsManager::confirmProduct(const PaymentResult& result, const Event& currentEvent)
{
    if (result.storeProduct) PaymentProvider::Instance().confirmPayment(result.storeProduct);
    if (result.product) SaleManager::Instance().endSaleIfItIsActive({result.product->id, result.paymentParams.extraId});
    // The check covers the analytics report as well, so a payment that the player record already
    // lists as confirmed is not reported again.
    if (result.paymentFullInfo && needsConfirmation(*result.paymentFullInfo)) {
        ApiPendingActions::addAction(make<ConfirmTransactionAction>(result.paymentFullInfo->transactionId));
        reportPayment(result, result.storeProduct.transactionID(), currentEvent);
    }
    removeNonConfirmedPayment(result.resultId);
}

Task<> PaymentsManager::buySalePurchase(Own<Sale> sale, Ref<GameScene> parentScene, RefererCategory referer,
    Event eventInfo, Signal<bool> signalOnPurchaseEnd, std::string currentTableId)
{
    const SalePurchaseInfo purchase = SaleManager::getSalePurchaseInfo(*sale->info);
    PaymentParams payment(referer, purchase.saleId);
    if (!currentTableId.empty()) payment.fixedBenefit = sale->info->getSaleBenefit(currentTableId);

    // The scene may be gone when this returns, so the lines below use only local values and never
    // parentScene. The signal is invoked for a failed purchase too.
    const bool success = co_await parentScene->paymentRoute().buy({purchase.productId, payment, eventInfo});
    if (success) AnalyticsManager::Instance().logSalePurchase(purchase.saleId, purchase.productId.ToString());
    signalOnPurchaseEnd.Invoke(success);
}

// ---- How a purchase is confirmed to the player ----------------------------------------------------------------------

void PaymentsManager::registerConfirmationInfo(const InAppProduct& product, PaymentConfirmationInfo info)
{
    inapp_confirmation.set(product.id, std::move(info));
}

std::optional<PaymentConfirmationInfo> PaymentsManager::getConfirmationInfo(const std::string& productId) const
{
    const auto* info = inapp_confirmation.get(productId);
    if (!info) return {};
    return *info;
}

std::optional<PaymentConfirmationInfo> PaymentsManager::getConfirmationInfo(const PaymentResult& result) const
{
    const std::string productId = result.product ? result.product->id : "";
    // A created payment is described by its own benefit. The registered info is looked up by
    // product id only for a result without a payment, such as a restored purchase.
    const auto info = result.paymentFullInfo
        ? TransactionBenefitProcessor::Instance().getConfirmation(result.paymentFullInfo->benefit)
        : getConfirmationInfo(productId);
    if (!info) logError("No confirmation for purchase=" + productId);
    return info;
}

// ---- Purchases that no flow has waited for --------------------------------------------------------------------------

// The store holds one purchase of a product at most, but may tell of it more than once.
void PaymentsManager::onRestoredPurchase(const Own<InAppProduct>& product)
{
    for (const auto& [resultId, waiting] : notConfirmedPayments)
        if (waiting.product == product) return;
    markAsNonConfirmed({.storeProduct = product->nativeProduct,
                           .product = product,
                           .paymentParams = {RefererCategory::RestoredPurchase, ""}},
        nullptr);
}

void PaymentsManager::markAsNonConfirmed(const PaymentResult& result, const Event& currentEvent)
{
    notConfirmedPayments.set(result.resultId, result);
    processNotConfirmedPayments(currentEvent);
}

void PaymentsManager::processNotConfirmedPayments(const Event& currentEvent)
{
    // An entry added while a pass is running isn't lost: that pass works on a copy of the map, and
    // the next one picks the entry up.
    if (!nonConfirmedProcessing) forget(processNonConfirmedTransactionsAsync(currentEvent));
}

// Once it has run, it recurs for as long as this manager is the current one.
Task<> PaymentsManager::processNonConfirmedTransactionsAsync(Event currentEvent)
{
    nonConfirmedProcessing = true;
    try {
        // The loop needs the copy because confirmProduct erases the entry from
        // notConfirmedPayments. The confirmation comes before the refresh so that the new record
        // can bring the goods, and the result is listed for display only afterwards.
        for (const auto& [resultId, result] : OrderedMap(notConfirmedPayments)) {
            if (!isInstanceActive()) break;
            confirmProduct(result, currentEvent);
            co_await ApiV2::Instance().updatePlayerFromBackend(Api::SHORT_TIMEOUT);
            paymentResultsToBeDisplayed.set(resultId, result);
        }
    } catch (const std::exception& error) {
        logException(error);
    }
    nonConfirmedProcessing = false;

    // Keeps a single timer alive however many passes are started. If one pass ends at 0 s and an
    // extra one at 4 s, the extra one returns here and the timer still fires at 10 s. Should a
    // pass be running at that moment, no second one starts, and the running pass plans the next
    // timer when it ends.
    if (std::exchange(isNextPassPlanned, true)) co_return;
    co_await delay(backgroundPassInterval);
    isNextPassPlanned = false;
    if (isInstanceActive()) processNotConfirmedPayments(currentEvent);
}

// Returns copies and removes nothing. An entry stays listed until markConfirmationAsDisplayed is
// called with its resultId.
std::vector<PaymentResult> PaymentsManager::getPaymentsToShow() const
{
    std::vector<PaymentResult> results;
    for (const auto& [resultId, result] : paymentResultsToBeDisplayed) results.push_back(result);
    return results;
}

// ---- For the subscription manager, which keeps the first manager of the run -----------------------------------------

Ref<ISubjectContext> PaymentsManager::context() const
{
    return &MergeApi::ManagersContext();
}

std::vector<RealMoneySubscription> PaymentsManager::getSubscriptionsList() const
{
    return PricelistManager::Instance().subscriptions();
}

void PaymentsManager::logSubscriptionRenewal(const StoreNativeProduct& nativeProduct)
{
    // A failed lookup or report is only logged, so it can't interrupt the subscription manager
    // that calls this.
    try {
        const auto subscription = PaymentProvider::Instance().getApplicationSubscription(nativeProduct);
        AnalyticsManager::Instance().logRealMoneySubscriptionRenewal(
            subscription->forAnalytics(nativeProduct.transactionID()));
    } catch (const std::exception& error) {
        logException(error);
    }
}

}
