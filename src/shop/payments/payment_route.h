#pragma once

#include "engine/core/task.h"
#include "runtime/util/callback_success.h"
#include "services/analytics/in_game_event_info.h"
#include "shop/payments/payment_params.h"

namespace quarrytide {

class GameScene;
struct InAppProduct;
struct PaymentProductId;
struct PaymentResult;

// A purchase for real money as the player sees it: the busy sign, the store's sheet, and the result window. Every shop
// and offer buys through the route of its scene:
//
//     const PaymentRoute::Params params(ProductId::piggyBankBasic, {RefererCategory::Offer, ""}, currentEvent);
//     if (co_await scene->paymentRoute().buy(params)) celebrate();
//
// The backend credits the goods, so the caller adds nothing itself. The scene's counters stand still meanwhile.
class PaymentRoute final : public Object {
public:
    struct Params {
        Own<InAppProduct> product; // With none, the purchase fails and nothing is charged.
        Own<InGameEventInfo> currentEvent;
        bool showSuccessConfirmation = true; // False: a success ends without the result window.
        PaymentParams additionalInfo;

        Params(PaymentParams additionalInfo, Own<InGameEventInfo> currentEvent); // The caller sets the product.
        Params(const PaymentProductId& productId, PaymentParams additionalInfo, Own<InGameEventInfo> currentEvent);
    };

    explicit PaymentRoute(Ref<GameScene> scene);

    // Answers once, on every way out: true when the player has paid. The caller's pop-up or the scene may be gone by
    // then, but never the player record: a new log-in comes to its end first. While a purchase runs, another one
    // answers false at once.
    Task<bool> buy(Params params);
    void startPaymentRoute(Params params, CallbackSuccess callback);

private:
    bool canGoOn() const;
    Task<PaymentResult> tryPurchaseIteration(Params params);
    Task<PaymentResult> troubleshootAndRepeat(Params params);
    Task<> finishPurchase(PaymentResult result, Own<InGameEventInfo> currentEvent);
    Task<> showResultWindow(PaymentResult result, bool success);

    Ref<GameScene> _scene;
    bool isBuying = false;
};

}
