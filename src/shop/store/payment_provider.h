#pragma once

#include "engine/core/ordered_map.h"
#include "engine/device/store.h"
#include "runtime/app/manager.h"
#include "runtime/subjects/subject.h"
#include "runtime/util/callback_success.h"
#include "shop/store/in_app_product.h"

namespace quarrytide {

struct InAppSubscription;

// The game's only door to the store. It registers what the game sells, learns the local prices, starts purchases and
// hands each purchase that the store reports to whoever waits for it. It lives for the whole run.
class PaymentProvider final : public Singleton<PaymentProvider>, public StoreListener {
public:
    struct Params {
        std::string storePrefix;
    };
    struct PurchaseResult {
        bool success = false;
        bool canBeTroubleshooted = false; // The store wasn't ready, or doesn't offer the product.
        std::string transactionId; // The store's id of the purchase.
        StoreNativeProduct storeProduct; // What confirmPayment() needs.
    };
    // Each is called once at most, and may be empty.
    struct TransactionCallbacks {
        std::function<void()> onBeforeStoreTransactionStarted;
        std::function<void()> onAfterStoreTransactionFinished;
    };
    using CallbackPurchase = std::function<void(PurchaseResult)>;
    using CallbackPending = std::function<void(Own<InAppProduct>)>;

    Subject<PurchaseResult> onNewActiveSubscription; // The store has reported a subscription that nobody waits for.

    // ---- The catalogue. Registering an id twice throws. ----

    void configure(Params params) { _params = std::move(params); }
    void addProduct(const std::string& id, const Own<InAppProduct>& product);
    void addSubscription(const std::string& id, const Own<InAppSubscription>& subscription);
    Own<InAppProduct> getProduct(const std::string& id) const;
    Own<InAppSubscription> getApplicationSubscription(const StoreNativeProduct& nativeProduct) const;
    const OrderedMap<std::string, Own<InAppSubscription>>& allSubscriptions() const { return subscriptions; }

    // ---- The connection ----

    void init();
    void init(CallbackSuccess callback); // Answers false at once while another start is running.
    bool isSupported() const { return static_cast<bool>(_store); }

    // ---- Buying. Every purchase ends in exactly one result, and none throws. ----

    Task<PurchaseResult> buyProductAsync(
        Own<IPurchasableProduct> product, std::string paymentId, TransactionCallbacks purchaseEvents);
    void buyProduct(Own<IPurchasableProduct> product, std::string paymentId, CallbackPurchase callback,
        TransactionCallbacks purchaseEvents);
    void confirmPayment(const StoreNativeProduct& nativeProduct); // The store stops reporting the purchase.
    Task<bool> restorePurchases();

    // The callback receives the purchases that nobody waits for, beginning with those that are pending already.
    void setPendingCallback(CallbackPending callback);
    std::vector<Own<InAppProduct>> pendingProducts() const;

    void onStoreInitialized(Store& store) override;
    void onStoreInitializeFailed(StoreStartFailure reason, const std::string& message) override;
    void onStorePurchase(const Own<StoreProduct>& product) override;
    void onStorePurchaseFailed(const Own<StoreProduct>& product, PurchaseFailure reason) override;

private:
    void giveIds(IPurchasableProduct& product, const std::string& id) const;
    std::map<std::string, StoreOffer> offers() const;
    void takeFromStore(IPurchasableProduct& product) const;
    void finishInit();

    Task<PurchaseResult> buyInStore(
        Own<IPurchasableProduct> product, std::string paymentId, TransactionCallbacks purchaseEvents);
    Own<IPurchasableProduct> findRegistered(const std::string& storeId) const;
    void onPurchaseReported(const StoreNativeProduct& nativeProduct);
    bool answerWaitingPurchase(const std::string& id, const PurchaseResult& result);

    Params _params;
    Ref<Store> _store; // None until a start has succeeded.
    bool initInProcess = false;
    std::function<void()> initCallback;
    CallbackPending _pendingCallback;
    OrderedMap<std::string, Completion<PurchaseResult>> pending_products; // Purchases that wait for the store's answer.
    OrderedMap<std::string, Own<InAppProduct>> products, store_products; // By the game's id, and by the store's.
    OrderedMap<std::string, Own<InAppSubscription>> subscriptions, storeSubscriptions;
};

}
