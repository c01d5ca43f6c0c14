#pragma once

#include "economy/records/currencies.h"
#include "engine/core/task.h"
#include "runtime/util/callback_success.h"

namespace quarrytide {

struct InGameEventInfo;

// Makes sure that the player can pay an amount of coins. A player who is short is led to the market's banknotes. Both
// forms answer once, on every way out, and at once when the coins suffice or no world is open. They spend nothing.
struct EnsureEnoughCoinsRoute {
    static bool isEnoughCoins(int quantity);
    // The market closes by itself after the first purchase.
    static void ensureEnough(
        int quantity, PurchaseReferer referer, Own<InGameEventInfo> currentEvent, CallbackSuccess callbackOnEnough);
    // The market stays open, and the answer comes when the player closes it.
    static Task<bool> ensureEnoughInStore(int quantity, PurchaseReferer referer, Own<InGameEventInfo> currentEvent);
};

}
