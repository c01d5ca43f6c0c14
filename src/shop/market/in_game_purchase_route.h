#pragma once

#include "economy/records/currencies.h"
#include "engine/core/task.h"
#include "runtime/util/callback_success.h"

namespace quarrytide {

class InGamePurchase;
struct InGameEventInfo;

// One attempt to buy an offer with coins, crystals, a video or real money. It shows no message of its own.
//
//     forget(make<InGamePurchaseRoute>(offer, referer, event)->startInGamePurchase(stillWanted, celebrate, onResult));
class InGamePurchaseRoute final : public Object {
public:
    using PostTransaction = std::function<Task<>()>;

    InGamePurchaseRoute(Own<InGamePurchase> purchase, PurchaseReferer referer, Own<InGameEventInfo> eventInfo);

    // canProcessOnEnough may still refuse once the player is able to pay. postTransaction runs when the bundle is
    // credited. The result is called exactly once; the caller's pop-up may be gone by then.
    Task<> startInGamePurchase(
        std::function<bool()> canProcessOnEnough, PostTransaction postTransaction, CallbackSuccess result);
    // Takes the price and credits the bundle, without asking whether the player can pay.
    Task<> processInGamePurchase(PostTransaction postTransaction, CallbackSuccess onFinish);

private:
    Task<bool> securePayment() const;
    Task<bool> watchVideo() const;
    Task<bool> payRealMoney() const;
    void spendPrice() const;

    const Own<InGamePurchase> purchase;
    const PurchaseReferer referer;
    const Own<InGameEventInfo> eventInfo;
};

}
