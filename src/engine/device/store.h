#pragma once

#include "engine/device/device_service.h"
#include "engine/device/store_ledger.h"

#include <map>
#include <optional>

namespace quarrytide {

enum class StoreProductKind { Consumable, NonConsumable, Subscription };
enum class StoreStartFailure { PurchasingUnavailable, NoProductsAvailable, Unknown };
enum class PurchaseFailure { Cancelled, DuplicateTransaction, ProductUnavailable, Unknown };

// What the game asks the store to sell.
struct StoreOffer {
    StoreProductKind kind = StoreProductKind::Consumable;
    std::function<std::string()> title; // in the player's present language
    std::string price = "0"; // A decimal number that keeps its trailing zeros.
    std::string currency; // The ISO 4217 code.
    int64_t period = 0; // How long a subscription runs, in milliseconds.
};

// A product as the store knows it. The store and the game share it, and a purchase fills in its last three texts.
struct StoreProduct : StoreOffer {
    std::string id;
    bool available = true;
    bool inFreeTrial = false;
    std::string transactionId, payload; // Those of the last purchase.
    std::string receipt; // It is empty unless a purchase waits for its confirmation, or a subscription runs.
};

class Store;

class StoreListener : public virtual Object {
public:
    virtual void onStoreInitialized(Store& store) = 0;
    virtual void onStoreInitializeFailed(StoreStartFailure reason, const std::string& message) = 0;
    // The purchase stays with the store, and is told again after each start, until the game confirms it.
    virtual void onStorePurchase(const Own<StoreProduct>& product) = 0;
    virtual void onStorePurchaseFailed(const Own<StoreProduct>& product, PurchaseFailure reason) = 0;
};

// Purchases for real money. The stand-in is ready in the next frame and sells everything, for no money.
class Store : public DeviceService<Store> {
public:
    virtual std::string kind() const { return "LocalStore"; }
    virtual void initialize(std::map<std::string, StoreOffer> offers, Ref<StoreListener> listener);
    virtual void buy(Own<StoreProduct> product, std::string payload);
    virtual void confirm(const Own<StoreProduct>& product);
    virtual Task<bool> restorePurchases(); // The listener hears again of every purchase that the store holds.
    Own<StoreProduct> product(const std::string& id) const; // None when the store doesn't know it.

    // Reports a purchase to the backend, and answers whether the backend has taken it. The first attempt ends before
    // the game hears of the purchase. The store repeats it until it succeeds, also after a restart.
    std::function<Task<bool>(StoreSale)> sold;

    // Tests script the store's answers with these.
    struct Price {
        std::string amount, currency;
    };
    std::map<std::string, Price> prices; // Local prices, by product. All others cost what the game has asked for.
    std::optional<StoreStartFailure> fails;
    std::optional<PurchaseFailure> refuses;
    double answersAfter = 0; // The seconds between a sale and the moment in which the game hears of it.
    bool answersTwice = false;

protected:
    // Answers why the player doesn't buy the product, or none for a purchase.
    virtual Task<std::optional<PurchaseFailure>> askPlayer(Own<StoreProduct> product);

private:
    Task<> start();
    Task<> sell(Own<StoreProduct> product, std::string payload);
    void fitSubscriptionsToClock() const;
    void readReceipts();
    void tell(const Own<StoreProduct>& product);
    Task<bool> reportSales();
    Task<> reportUntilAnswered();

    std::map<std::string, Own<StoreProduct>> products;
    Ref<StoreListener> listener;
    bool isRepeatingReports = false;
};

}
