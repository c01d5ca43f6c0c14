#include "engine/device/store.h"

#include "engine/core/random.h"
#include "engine/files/preferences.h"

namespace quarrytide {

namespace {
// Unconfirmed purchases outlive the run: the transaction's id by product.
std::string unconfirmedKey(const std::string& product)
{
    return "LocalStore.unconfirmed." + product;
}

void hold(StoreProduct& product, const std::string& transaction)
{
    product.transactionId = transaction;
    product.receipt = "LocalStore " + transaction;
}
}

void Store::initialize(std::map<std::string, StoreProductKind> wanted, Ref<StoreListener> newListener)
{
    note("initialize");
    listener = newListener;
    products.clear();
    for (const auto& [id, kind] : wanted) {
        StoreProduct product{id, kind};
        if (const auto known = prices.find(id); known != prices.end()) {
            product.price = known->second.amount;
            product.currency = known->second.currency;
        }
        const std::string unconfirmed = Preferences::text(unconfirmedKey(id));
        if (!unconfirmed.empty()) hold(product, unconfirmed);
        products.emplace(id, make<StoreProduct>(std::move(product)));
    }
    forget(start());
}

Task<> Store::start()
{
    co_await nextFrame();
    if (!listener) co_return;
    if (fails) {
        listener->onStoreInitializeFailed(*fails, "");
        co_return;
    }
    listener->onStoreInitialized(*this);
    co_await nextFrame();
    tellUnconfirmed();
}

void Store::tellUnconfirmed()
{
    for (const auto& [id, product] : std::map(products))
        if (!product->receipt.empty() && listener) listener->onStorePurchase(product);
}

void Store::buy(Own<StoreProduct> product, std::string payload)
{
    note("buy " + product->id);
    forget(sell(std::move(product), std::move(payload)));
}

Task<> Store::sell(Own<StoreProduct> product, std::string payload)
{
    co_await nextFrame();
    auto refusal = refuses;
    if (!product->available) refusal = PurchaseFailure::ProductUnavailable;
    if (!product->receipt.empty()) refusal = PurchaseFailure::DuplicateTransaction;
    if (refusal) {
        if (listener) listener->onStorePurchaseFailed(product, *refusal);
        co_return;
    }
    hold(*product, newGuid().toString());
    Preferences::set(unconfirmedKey(product->id), product->transactionId);
    if (sold) sold(*product, payload);
    if (listener) listener->onStorePurchase(product);
}

void Store::confirm(const Own<StoreProduct>& product)
{
    note("confirm " + product->id);
    product->receipt.clear();
    Preferences::remove(unconfirmedKey(product->id));
}

Task<bool> Store::restorePurchases()
{
    note("restore");
    co_await nextFrame();
    tellUnconfirmed();
    co_return true;
}

Own<StoreProduct> Store::product(const std::string& id) const
{
    const auto found = products.find(id);
    return found == products.end() ? nullptr : found->second;
}

}
