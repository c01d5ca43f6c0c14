/*
 * Plans a route in the game scene when the payments manager holds results that the player hasn't
 * seen, and then goes through them in turn. Each result is marked as displayed first, and only a
 * confirmed one opens a window.
 */
#include "shop/payments/process_pending_payments_route.h"

#include "shell/messages/purchase_pop_up.h"
#include "shop/payments/held_counters.h"
#include "shop/payments/payments_manager.h"

namespace quarrytide {

ProcessPendingPaymentsRoute::ProcessPendingPaymentsRoute(Ref<GameScene> scene)
    : _scene(scene)
{
}

void ProcessPendingPaymentsRoute::miniRoute(Ref<GameScene> scene, MiniRouteParams&)
{
    inGameRoute(scene);
}

void ProcessPendingPaymentsRoute::inGameRoute(Ref<GameScene> scene)
{
    if (!hasTransactionsToProcess()) return;
    scene->planInGameRoute("ProcessPendingPaymentsRoute_miniRoute_startProcessPendingPaymentsRoute", scene->context,
        [scene] { return scene->processPendingPaymentsRoute().startProcessPendingPaymentsRoute(); });
}

bool ProcessPendingPaymentsRoute::hasTransactionsToProcess()
{
    return PaymentsManager::Instance().hasUndisplayedPayments();
}

Task<> ProcessPendingPaymentsRoute::startProcessPendingPaymentsRoute()
{
    // Lives until the coroutine ends, so it spans all the windows.
    const HeldCounters counters(_scene);
    // The scene is checked again for each result, as it may be gone after the wait for a window.
    for (const PaymentResult& result : PaymentsManager::Instance().getPaymentsToShow())
        if (_scene) co_await showResultWindow(result);
}

Task<> ProcessPendingPaymentsRoute::showResultWindow(PaymentResult result)
{
    // Done before the early outs, so a result without a window is marked too.
    PaymentsManager::Instance().markConfirmationAsDisplayed(result.resultId);
    const auto info = PaymentsManager::Instance().getConfirmationInfo(result);
    if (info && info->confirmationType == PaymentConfirmationInfo::ConfirmationType::Confirm)
        co_await PurchasePopUp::showResult(_scene, {PurchasePopUp::Status::Success, *info});
}

}
