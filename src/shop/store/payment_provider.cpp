/*
 * Keeps the catalogue under two keys, the game's id and the store's, and matches what the store
 * reports to the purchase that waits for it. A start offers the store what is registered at that
 * moment, then copies the store's records and prices back into the products. A purchase leaves a
 * Completion under the game's id, and the store's report or failure takes it out and resolves it.
 * A product purchase that nobody waits for stays marked as pending until confirmPayment(), while a
 * subscription is announced through onNewActiveSubscription.
 */
#include "shop/store/payment_provider.h"

#include "data/time/backend_time_manager.h"
#include "engine/core/enum_name.h"
#include "engine/core/log.h"
#include "runtime/routes/call_after.h"
#include "runtime/util/scope_exit.h"
#include "shop/store/in_app_subscription.h"
#include "shop/store/subscriptions_core_manager.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
// Copies the owner out of the map, so the result stays valid when the map changes. An unknown id
// gives null.
template <class Product>
Own<Product> lookUp(const OrderedMap<std::string, Own<Product>>& catalogue, const std::string& id)
{
    const Own<Product>* found = catalogue.get(id);
    return found ? *found : nullptr;
}

// The offer names virtualPrice, the registered price, because takeFromStore() may have replaced
// price with a local one before a repeated start.
StoreOffer offerOf(const IPurchasableProduct& product, StoreProductKind kind, int64_t period = 0)
{
    return {kind, product.title, product.virtualPrice.amount, product.virtualPrice.currency, period};
}
}

// ---- The catalogue ------------------------------------------------------------------------------------------------

void PaymentProvider::giveIds(IPurchasableProduct& product, const std::string& id) const
{
    product.id = id;
    product.storeId = _params.storePrefix + id;
}

void PaymentProvider::addProduct(const std::string& id, const Own<InAppProduct>& product)
{
    // An empty id registers nothing and raises no error. A repeated one throws before the product
    // or either map has changed.
    if (id.empty()) return;
    if (products.contains(id)) throw std::logic_error("The product " + id + " is registered already");
    // The ids must be set before the second map is filled, since its key is storeId. With the
    // prefix "shop." the id "gems1" is sold as "shop.gems1".
    giveIds(*product, id);
    products.set(id, product);
    store_products.set(product->storeId, product);
}

// The duplicate check covers subscriptions only. An id must not belong to a product as well: both
// would get the same storeId, and findRegistered() looks among the products first.
void PaymentProvider::addSubscription(const std::string& id, const Own<InAppSubscription>& subscription)
{
    if (id.empty()) return;
    if (subscriptions.contains(id)) throw std::logic_error("The subscription " + id + " is registered already");
    giveIds(*subscription, id);
    subscriptions.set(id, subscription);
    storeSubscriptions.set(subscription->storeId, subscription);
}

Own<InAppProduct> PaymentProvider::getProduct(const std::string& id) const
{
    return lookUp(products, id);
}

Own<InAppSubscription> PaymentProvider::getApplicationSubscription(const StoreNativeProduct& nativeProduct) const
{
    // An empty record asks for the id "", under which nothing can be registered, and so gives
    // null.
    return lookUp(storeSubscriptions, nativeProduct.storeProductId());
}

Own<IPurchasableProduct> PaymentProvider::findRegistered(const std::string& storeId) const
{
    if (const auto product = lookUp(store_products, storeId)) return product;
    if (const auto subscription = lookUp(storeSubscriptions, storeId)) return subscription;
    logError("[InApps] Product not found=" + storeId);
    return nullptr;
}

// ---- The connection -----------------------------------------------------------------------------------------------

void PaymentProvider::init()
{
    // The exchange raises the flag and tells whether it was up, so a call during a running start
    // does nothing. Both outcomes lower it again, which allows another attempt.
    if (std::exchange(initInProcess, true)) return;
    logInfo("[Purchasing] init store " + Store::current().kind());
    Store::current().initialize(offers(), this);
}

void PaymentProvider::init(CallbackSuccess callback)
{
    // This has to come before initCallback is set, or a second caller would displace the callback
    // that the running start still owes to the first.
    if (initInProcess) return callback(false);
    initCallback = [this, callback = std::move(callback)] {
        logInfo(std::string("[PaymentProvider] repeated init result=") + (isSupported() ? "True" : "False"));
        callback(isSupported());
    };
    init();
}

std::map<std::string, StoreOffer> PaymentProvider::offers() const
{
    using enum StoreProductKind;
    std::map<std::string, StoreOffer> all;
    for (const auto& [storeId, product] : store_products)
        all.emplace(storeId, offerOf(*product, product->isNonConsumable ? NonConsumable : Consumable));
    for (const auto& [storeId, subscription] : storeSubscriptions) {
        const int64_t period = subscription->subscriptionMetadata.subscriptionDuration.getDuration();
        all.emplace(storeId, offerOf(*subscription, Subscription, period));
    }
    return all;
}

void PaymentProvider::onStoreInitialized(Store& store)
{
    initInProcess = false;
    // _store must be set before takeFromStore(), which asks it for each product. The callback goes
    // last, so that it finds isSupported() true, the local prices in place and the subscription
    // manager listening.
    _store = &store;
    for (const auto& [storeId, product] : store_products) takeFromStore(*product);
    for (const auto& [storeId, subscription] : storeSubscriptions) takeFromStore(*subscription);
    SubscriptionsCoreManager::Instance().onInitMade(*this);
    finishInit();
}

// A store that has no price for a product names a cent or nothing.
void PaymentProvider::takeFromStore(IPurchasableProduct& product) const
{
    const auto known = _store->product(product.storeId);
    // The record is replaced even when the store doesn't know the product. It is then empty, which
    // makes buyInStore() refuse the product, and the price stays as it was.
    product.nativeProduct = StoreNativeProduct(known);
    if (!known) return;
    const InAppPrice localPrice{known->price, known->currency};
    // With 4.99 registered, a store price of 0 leaves 4.99 standing, while 5.49 replaces it.
    if (localPrice.amountAsFloat() > 0.01f) product.price = localPrice;
}

void PaymentProvider::onStoreInitializeFailed(StoreStartFailure reason, const std::string& message)
{
    initInProcess = false;
    // These two reasons end the start without a log entry. The callback runs for every reason, and
    // a store from an earlier successful start stays in use.
    if (reason != StoreStartFailure::PurchasingUnavailable && reason != StoreStartFailure::NoProductsAvailable)
        logException("[Purchasing] Can't initialize store=" + enumName(reason)
            + (message.empty() ? "" : "\nMessage=" + message));
    finishInit();
}

void PaymentProvider::finishInit()
{
    // The callback is taken out before it runs, so it runs once and may itself call init() with a
    // new one.
    if (const auto callback = std::exchange(initCallback, nullptr)) callback();
}

// ---- Buying -------------------------------------------------------------------------------------------------------

// Leaving the game for the store's screen is no pause after which the backend's time has to be asked again.
Task<PaymentProvider::PurchaseResult> PaymentProvider::buyProductAsync(
    Own<IPurchasableProduct> product, std::string paymentId, TransactionCallbacks purchaseEvents)
{
    BackendTimeManager::pauseTimeChecks();
    // The guard lives as long as the coroutine, so the checks resume only after the purchase has
    // its result, or when an exception leaves.
    const ScopeExit resume(&BackendTimeManager::resumeTimeChecks);
    co_return co_await buyInStore(std::move(product), std::move(paymentId), std::move(purchaseEvents));
}

void PaymentProvider::buyProduct(Own<IPurchasableProduct> product, std::string paymentId, CallbackPurchase callback,
    TransactionCallbacks purchaseEvents)
{
    // The callback form goes through buyProductAsync(), so it gets the same pause of the time
    // checks and the same refusals.
    forget(callAfter(
        buyProductAsync(std::move(product), std::move(paymentId), std::move(purchaseEvents)), std::move(callback)));
}

Task<PaymentProvider::PurchaseResult> PaymentProvider::buyInStore(
    Own<IPurchasableProduct> product, std::string paymentId, TransactionCallbacks purchaseEvents)
{
    // A null product, a store that hasn't started and a product that the store doesn't offer all
    // end here, before either event is called.
    const auto offered = product ? product->nativeProduct.getUnderlyingProduct() : nullptr;
    if (!isSupported() || !offered || !offered->available) co_return PurchaseResult{.canBeTroubleshooted = true};
    // The map has room for one waiter per id. A second purchase of the same product would displace
    // the first one's Completion, and the first would never be answered.
    if (pending_products.contains(product->id)) {
        logException("Purchase is in pending state " + product->id);
        co_return PurchaseResult{};
    }

    // A purchase that the store already holds starts no new transaction, so this event is skipped.
    // The one after the purchase still comes.
    if (!product->isPending && purchaseEvents.onBeforeStoreTransactionStarted)
        purchaseEvents.onBeforeStoreTransactionStarted();
    const Completion<PurchaseResult> answer;
    // The waiter must be in the map before either branch runs: onPurchaseReported() resolves it
    // within the call, and without it would treat the purchase as one that nobody waits for. The
    // local copy shares the result, so it can be awaited after the entry is gone.
    pending_products.set(product->id, answer);
    if (product->isPending)
        onPurchaseReported(product->nativeProduct);
    else
        _store->buy(offered, std::move(paymentId));
    const PurchaseResult result = co_await answer;
    if (purchaseEvents.onAfterStoreTransactionFinished) purchaseEvents.onAfterStoreTransactionFinished();
    co_return result;
}

// Answers whether somebody has waited.
bool PaymentProvider::answerWaitingPurchase(const std::string& id, const PurchaseResult& result)
{
    const auto* waiting = pending_products.get(id);
    if (!waiting) return false;
    // The copy is needed because erasing the entry ends what the pointer refers to. Erasing comes
    // before set(), so that a buyer who continues at once can buy the same product again without
    // being refused.
    const Completion<PurchaseResult> answer = *waiting;
    pending_products.erase(id);
    answer.set(result);
    return true;
}

void PaymentProvider::onStorePurchase(const Own<StoreProduct>& product)
{
    logWarning("[InApps] Process purchase=" + product->id);
    onPurchaseReported(StoreNativeProduct(product));
}

void PaymentProvider::onPurchaseReported(const StoreNativeProduct& nativeProduct)
{
    const auto registered = findRegistered(nativeProduct.storeProductId());
    if (!registered) return;
    const PurchaseResult result{
        .success = true, .transactionId = nativeProduct.transactionID(), .storeProduct = nativeProduct};
    // A waiting buyer takes the result, and nothing is marked as pending. Without a waiter, a
    // report that has no receipt is dropped, as confirmPayment() would have nothing to confirm.
    if (answerWaitingPurchase(registered->id, result) || !nativeProduct.getReceipt()) return;

    const auto product = lookUp(store_products, registered->storeId);
    // The id is registered, so whatever isn't a product here is a subscription.
    if (!product) return onNewActiveSubscription.emit(result);
    // The new record carries the receipt and the transaction id. With isPending set, the next
    // buyInStore() hands out this record instead of calling the store's buy().
    product->nativeProduct = nativeProduct;
    product->isPending = true;
    // With no callback set the purchase isn't lost: isPending keeps it until setPendingCallback()
    // goes through the list.
    if (_pendingCallback) _pendingCallback(product);
}

void PaymentProvider::onStorePurchaseFailed(const Own<StoreProduct>& product, PurchaseFailure reason)
{
    const auto registered = findRegistered(product->id);
    logWarning(fmt::format("[InApps] Purchase failed={}/{}. InAppProduct={}", product->id, enumName(reason),
        registered ? registered->id : ""));
    if (!registered) return;
    // A duplicate ends as a success for the waiting buyer, with the transaction id of the purchase
    // that the store holds. Other reasons answer with an empty result, whose success is false.
    if (reason == PurchaseFailure::DuplicateTransaction)
        onPurchaseReported(StoreNativeProduct(product)); // The store holds that purchase already.
    else
        answerWaitingPurchase(registered->id, {});
}

// ---- Purchases that the store holds ---------------------------------------------------------------------------------

void PaymentProvider::confirmPayment(const StoreNativeProduct& nativeProduct)
{
    // Without a receipt the store isn't called, but a product's pending mark is cleared all the
    // same.
    if (nativeProduct.getReceipt()) _store->confirm(nativeProduct.getUnderlyingProduct());
    if (const auto product = lookUp(store_products, nativeProduct.storeProductId())) product->isPending = false;
}

void PaymentProvider::setPendingCallback(CallbackPending callback)
{
    _pendingCallback = callback;
    // An empty callback switches the delivery off. Later purchases are still marked as pending and
    // can be delivered to the next callback.
    if (!callback) return;
    // The loop runs over a separate list, so the callback may confirm purchases or register
    // products meanwhile.
    for (const auto& product : pendingProducts()) callback(product);
}

std::vector<Own<InAppProduct>> PaymentProvider::pendingProducts() const
{
    std::vector<Own<InAppProduct>> pending;
    for (const auto& [id, product] : products)
        if (product->isPending) pending.push_back(product);
    return pending;
}

Task<bool> PaymentProvider::restorePurchases()
{
    // Before a successful start the answer is a finished false, so callers can await it either
    // way.
    return isSupported() ? _store->restorePurchases() : finishedTask(false);
}

}
