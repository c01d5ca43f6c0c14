#include "shop/payments/payment_route.h"

#include "backend/client/api_v2.h"
#include "backend/player/api.h"
#include "runtime/routes/call_after.h"
#include "runtime/util/scope_exit.h"
#include "services/analytics/analytics_manager.h"
#include "shell/messages/no_internet_pop_up.h"
#include "shell/messages/purchase_pop_up.h"
#include "shell/scenes/busy_sign.h"
#include "shell/startup/api_auth.h"
#include "shell/startup/loading_scene.h"
#include "shop/payments/held_counters.h"
#include "shop/payments/online_troubleshoot.h"
#include "shop/payments/payments_manager.h"
#include "shop/payments/product_id.h"

namespace quarrytide {

namespace {
// The record is missing from the start of a new log-in until the backend has answered it.
bool isLoggedIn()
{
    return static_cast<bool>(Api::Instance().currentPlayer());
}

void reportCancel(const PaymentResult& result)
{
    if (!result.paymentFullInfo || !isLoggedIn()) return;
    AnalyticsManager::Instance().logRealMoneyPaymentCancel(*result.paymentFullInfo, result.product->forAnalytics(),
        result.paymentParams.referer, result.paymentParams.refererId);
}
}

PaymentRoute::Params::Params(PaymentParams additionalInfo, Own<InGameEventInfo> currentEvent)
    : currentEvent(std::move(currentEvent))
    , additionalInfo(std::move(additionalInfo))
{
}

PaymentRoute::Params::Params(const PaymentProductId& productId, PaymentParams info, Own<InGameEventInfo> event)
    : Params(std::move(info), std::move(event))
{
    product = ProductId::getInAppProduct(productId.productId);
    additionalInfo.extraId = productId.childProductId;
}

PaymentRoute::PaymentRoute(Ref<GameScene> scene)
    : _scene(scene)
{
}

void PaymentRoute::startPaymentRoute(Params params, CallbackSuccess callback)
{
    forget(callAfter(buy(std::move(params)), std::move(callback)));
}

Task<bool> PaymentRoute::buy(Params params)
{
    if (std::exchange(isBuying, true)) co_return false;
    const ScopeExit done([this] { isBuying = false; });
    const HeldCounters counters(_scene);

    PaymentResult result{.canceled = true, .product = params.product};
    bool success = false;
    try {
        result = co_await tryPurchaseIteration(params);
        if (result.canceled && result.canBeTroubleshooted) result = co_await troubleshootAndRepeat(params);
        if (!result.canceled)
            co_await finishPurchase(result, params.currentEvent);
        else
            reportCancel(result);
        success = !result.canceled;
    } catch (const std::exception& error) {
        logException(error);
    }

    if (!canGoOn()) {
        if (success) co_await ApiAuth::waitWhileTheGameLoads(); // The caller notes down what was bought.
        co_return success;
    }
    if (result.canceledNetworkError)
        co_await NoInternetPopUp::createWithCancel(_scene);
    else if (!success || params.showSuccessConfirmation)
        co_await showResultWindow(result, success);
    co_return success;
}

// A new log-in takes the price list at once, and the scene soon after. The new record may arrive in between. After a
// long pause the time is unknown until the log-in that follows.
bool PaymentRoute::canGoOn() const
{
    return _scene && !LoadingScene::isReplacing(_scene) && BackendTime::isTimeValid();
}

// Each attempt creates a payment of its own. The backend credits only one that the store has sold.
Task<PaymentResult> PaymentRoute::tryPurchaseIteration(Params params)
{
    const BusySign busy(_scene);
    co_return co_await PaymentsManager::Instance().buyProduct(
        params.product, params.additionalInfo, params.currentEvent);
}

// The purchase is repeated whether or not the repair has found anything.
Task<PaymentResult> PaymentRoute::troubleshootAndRepeat(Params params)
{
    const BusySign busy(_scene);
    logInfo("[PaymentRoute] Purchase failed, trying to fix issue");
    const bool isFixed = co_await OnlineTroubleshoot::tryFixOnlineIssue();
    logInfo(std::string("[PaymentRoute] Troubleshooting finished isSuccess=") + (isFixed ? "True" : "False"));
    if (!canGoOn()) co_return PaymentResult{.canceled = true, .product = params.product};
    co_return co_await tryPurchaseIteration(params);
}

// The scene stays busy: a shop that the player closed now would tell its caller that nothing was bought. When the
// refresh fails, the goods come with a later record.
Task<> PaymentRoute::finishPurchase(PaymentResult result, Own<InGameEventInfo> currentEvent)
{
    const BusySign busy(_scene);
    PaymentsManager::Instance().confirmProduct(result, currentEvent);
    PaymentsManager::Instance().markConfirmationAsDisplayed(result.resultId);
    co_await ApiV2::Instance().updatePlayerFromBackend(Api::SHORT_TIMEOUT);
}

Task<> PaymentRoute::showResultWindow(PaymentResult result, bool success)
{
    using enum PurchasePopUp::Status;
    const auto info = PaymentsManager::Instance().getConfirmationInfo(result);
    if (info && info->confirmationType == PaymentConfirmationInfo::ConfirmationType::Confirm)
        co_await PurchasePopUp::showResult(_scene, {success ? Success : Fail, *info});
}

}
