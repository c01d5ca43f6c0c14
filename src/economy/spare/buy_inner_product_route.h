#pragma once

#include "economy/records/currencies.h"
#include "economy/records/inner_product.h"
#include "engine/core/task.h"
#include "runtime/util/callback_success.h"

namespace quarrytide {

struct InGameEventInfo;

// Buys a product of the price list for coins or crystals.
class BuyInnerProductRoute {
public:
    struct Params {
        RefererCategory referer = RefererCategory::Unknown;
        std::string refererId;
        bool immediateTransaction = false; // When set, no window tells the result.
    };

    // The callback hears once whether the product was bought, after the player has seen the result.
    static void startBuyInnerProductRoute(
        InnerProduct product, Params args, Own<InGameEventInfo> newCurrentEvent, CallbackSuccess callback);

private:
    static Task<bool> buy(InnerProduct product, Params args, Own<InGameEventInfo> event);
    static Task<bool> ensurePrice(const InnerProduct& product, const Params& args, const Own<InGameEventInfo>& event);
    static void processTransaction(const InnerProduct& product, const Params& args, const Own<InGameEventInfo>& event);
};

}
