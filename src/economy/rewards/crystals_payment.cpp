/*
 * Charges crystals for a purchase by topping up first, then asking the offer again, then
 * subtracting.
 */
#include "economy/rewards/crystals_payment.h"

#include "economy/rewards/crystals_manager.h"
#include "economy/rewards/ensure_enough_crystals_route.h"

namespace quarrytide {

Task<bool> CrystalsPayment::pay(CrystalsPayment payment, std::function<bool()> isStillOffered)
{
    const auto& [price, referer, event, prize, eventInShop] = payment;
    if (!co_await EnsureEnoughCrystalsRoute::ensureEnoughInStore(price, referer, eventInShop)) co_return false;
    // Nothing is awaited between this check and the subtraction, so the answer still holds when
    // the crystals go.
    if (!isStillOffered()) co_return false;
    CrystalsManager::Instance().subtractCrystals(
        referer.refererId, price, referer.referer, prize ? &*prize : nullptr, event);
    co_return true;
}

}
