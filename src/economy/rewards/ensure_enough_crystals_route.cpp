/*
 * The balance is compared with the quantity first, and only a shortfall starts the shop route,
 * whose answer is awaited before the balance is compared again. The callback form runs the task
 * form and hands its answer on.
 */
#include "economy/rewards/ensure_enough_crystals_route.h"

#include "economy/rewards/crystals_manager.h"
#include "runtime/routes/call_after.h"
#include "shop/crystals/crystals_route.h"

namespace quarrytide {

bool EnsureEnoughCrystalsRoute::isEnoughCrystals(int quantity)
{
    return CrystalsManager::Instance().crystalsQuantity.value() >= quantity;
}

void EnsureEnoughCrystalsRoute::ensureEnough(
    int quantity, PurchaseReferer referer, Own<InGameEventInfo> currentEvent, CallbackSuccess callbackOnEnough)
{
    forget(callAfter(
        ensureEnoughInStore(quantity, std::move(referer), std::move(currentEvent)), std::move(callbackOnEnough)));
}

Task<bool> EnsureEnoughCrystalsRoute::ensureEnoughInStore(
    int quantity, PurchaseReferer referer, Own<InGameEventInfo> currentEvent)
{
    if (isEnoughCrystals(quantity)) co_return true;
    const Completion<bool> bought;
    const auto onRouteEnd = [bought](bool itemWasBought) { bought.set(itemWasBought); };
    if (!CrystalsRoute::startRoute(referer, currentEvent, onRouteEnd, true)) co_return false;
    const bool hasBought = co_await bought;
    // A purchase alone doesn't settle it: with 10 crystals, a need of 100 and 50 bought, the
    // balance is 60 and the answer is still false.
    co_return hasBought&& isEnoughCrystals(quantity);
}

}
