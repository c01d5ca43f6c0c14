#pragma once

#include "shop/records/in_app_price.h"
#include "shop/store/store_native_product.h"

#include <functional>

namespace quarrytide {

struct PaidProduct;

// What products and subscriptions have in common.
struct IPurchasableProduct {
    std::string id; // The game's id. Registering sets it.
    std::string storeId; // The game's id behind the store's prefix.
    std::function<std::string()> title; // What the store calls it when it asks the player.
    InAppPrice price; // The store's local price, once the store is ready.
    InAppPrice virtualPrice; // The price that it was registered at.
    StoreNativeProduct nativeProduct;
    bool isPending = false; // The store holds a purchase that nobody has waited for, and that isn't confirmed yet.

    PaidProduct forAnalytics(std::string storeTransactionId = {}) const;
};

}
