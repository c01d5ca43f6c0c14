/*
 * Checks the coin balance and, when it is short, opens the market and waits for its answer. Both
 * public forms that do so share ensureCoins and differ in autoClose and in whether the answer
 * arrives by callback or as a task.
 */
#include "economy/rewards/ensure_enough_coins_route.h"

#include "economy/rewards/coins_manager.h"
#include "popups/market/market_route.h"
#include "runtime/routes/call_after.h"

namespace quarrytide {

namespace {
Task<bool> ensureCoins(int quantity, PurchaseReferer referer, Own<InGameEventInfo> currentEvent, bool autoClose)
{
    if (EnsureEnoughCoinsRoute::isEnoughCoins(quantity)) co_return true;
    const Completion<bool> bought;
    const auto onRouteEnd = [bought](bool itemWasBought) { bought.set(itemWasBought); };
    // A route that didn't start answers at once here instead of waiting on bought.
    if (!MarketRoute::startRoute(referer, ItemsTabs::Banknotes, currentEvent, onRouteEnd, autoClose)) co_return false;
    const bool hasBought = co_await bought;
    // A purchase can still be too small: with 100 coins, a price of 500 and 200 bought, 300 is
    // short and the answer is false.
    co_return hasBought&& EnsureEnoughCoinsRoute::isEnoughCoins(quantity);
}
}

bool EnsureEnoughCoinsRoute::isEnoughCoins(int quantity)
{
    return CoinsManager::Instance().coinsQuantity.value() >= quantity;
}

void EnsureEnoughCoinsRoute::ensureEnough(
    int quantity, PurchaseReferer referer, Own<InGameEventInfo> currentEvent, CallbackSuccess callbackOnEnough)
{
    forget(callAfter(
        ensureCoins(quantity, std::move(referer), std::move(currentEvent), true), std::move(callbackOnEnough)));
}

Task<bool> EnsureEnoughCoinsRoute::ensureEnoughInStore(
    int quantity, PurchaseReferer referer, Own<InGameEventInfo> currentEvent)
{
    return ensureCoins(quantity, std::move(referer), std::move(currentEvent), false);
}

}
