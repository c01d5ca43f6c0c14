#pragma once

#include "engine/device/device_service.h"

#include <map>
#include <optional>

namespace quarrytide {

enum class StoreProductKind { Consumable, NonConsumable, Subscription };
enum class StoreFailure { PurchasingUnavailable, NoProductsAvailable, Unknown };
enum class PurchaseFailure { Cancelled, DuplicateTransaction, ProductUnavailable, Unknown };

// A product as the store knows it. The store and the game share it: a purchase fills in its last two texts.
struct StoreProduct {
    std::string id;
    StoreProductKind kind = StoreProductKind::Consumable;
    bool available = true;
    std::string price = "0"; // decimal, with its trailing zeros; 0 where the store names none
    std::string currency; // ISO 4217
    bool inFreeTrial = false;
    std::string transactionId; // of the last purchase
    std::string receipt; // while a purchase waits for its confirmation
};

class Store;

class StoreListener : public virtual Object {
public:
    virtual void onStoreInitialized(Store& store) = 0;
    virtual void onStoreInitializeFailed(StoreFailure reason, const std::string& message) = 0;
    // The purchase stays with the store, and is told again after each start, until the game confirms it.
    virtual void onStorePurchase(const Own<StoreProduct>& product) = 0;
    virtual void onStorePurchaseFailed(const Own<StoreProduct>& product, PurchaseFailure reason) = 0;
};

// Purchases for real money. The stand-in is ready in the next frame and sells everything, for no money.
class Store : public DeviceService<Store> {
public:
    virtual std::string kind() const { return "LocalStore"; }
    virtual void initialize(std::map<std::string, StoreProductKind> products, Ref<StoreListener> listener);
    virtual void buy(Own<StoreProduct> product, std::string payload);
    virtual void confirm(const Own<StoreProduct>& product);
    virtual Task<bool> restorePurchases(); // told to the listener like any other purchase
    Own<StoreProduct> product(const std::string& id) const; // none when the store doesn't know it

    struct Price {
        std::string amount, currency;
    };
    std::map<std::string, Price> prices; // by product
    std::optional<StoreFailure> fails;
    std::optional<PurchaseFailure> refuses;
    // Hears of each purchase before the game does, with the game's payload.
    std::function<void(const StoreProduct&, const std::string& payload)> sold;

private:
    Task<> start();
    Task<> sell(Own<StoreProduct> product, std::string payload);
    void tellUnconfirmed();

    std::map<std::string, Own<StoreProduct>> products;
    Ref<StoreListener> listener;
};

}
