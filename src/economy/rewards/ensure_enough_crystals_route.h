#pragma once

#include "economy/records/currencies.h"
#include "engine/core/task.h"
#include "runtime/util/callback_success.h"

namespace quarrytide {

struct InGameEventInfo;

// Makes sure that the player can pay an amount of crystals. A player who is short is led to the crystals shop, which
// closes after one purchase. Both forms answer once, on every way out, and at once when the crystals suffice or no
// world is open. They spend nothing: CrystalsPayment takes the price as well.
struct EnsureEnoughCrystalsRoute {
    static bool isEnoughCrystals(int quantity);
    static void ensureEnough(
        int quantity, PurchaseReferer referer, Own<InGameEventInfo> currentEvent, CallbackSuccess callbackOnEnough);
    static Task<bool> ensureEnoughInStore(int quantity, PurchaseReferer referer, Own<InGameEventInfo> currentEvent);
};

}
