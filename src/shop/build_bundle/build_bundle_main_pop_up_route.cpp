/*
 * Decides what follows the royal bundle's pop-up: the choice of chests, a payment, or the return
 * to whoever opened it. The player's choices travel along as BuildBundleParams.
 */
#include "shop/build_bundle/build_bundle_main_pop_up_route.h"

#include "economy/rewards/balances_manager.h"
#include "shop/build_bundle/bundle_chest_chosen_pop_up_route.h"
#include "shop/payments/payment_route.h"

namespace quarrytide {

void BuildBundleMainPopUpRoute::connectSignals()
{
    currentPopUp->signalOnClose.AddListener(this, &BuildBundleMainPopUpRoute::onClose);
    currentPopUp->chooseSignal.AddListener(this, [this](BuildBundleParams param) { chooseClick(param); });
    // The coroutine takes its own copy of the choices, as it still runs after this handler has
    // returned.
    currentPopUp->purchaseSignal.AddListener(
        this, [this](BuildBundleParams param) { forget(purchaseButtonClick(std::move(param))); });
}

void BuildBundleMainPopUpRoute::chooseClick(const BuildBundleParams& param)
{
    BundleChestChosenPopUpRoute::startRoute(GameScene::activeScene(), gameRunner, bundleManager, callbackVoid, param);
}

// The backend credits the gift in place of the price list's bundle.
Task<> BuildBundleMainPopUpRoute::purchaseButtonClick(BuildBundleParams param)
{
    // The gift must be present. The pop-up ensures it by connecting its buy button only when there
    // is one.
    const PaymentRoute::Params params(param.product, {RefererCategory::RoyalBundle, *param.gift, ""}, nullptr);
    if (!co_await GameScene::activeScene()->paymentRoute().buy(params)) co_return;

    // The purchase is counted before the scene is checked, so it counts even if the player has
    // left. It also precedes the renewal, whose discount depends on the count.
    BalancesManager::Instance().addToBalance(BuildBundleManager::purchaseCountBalance, 1);
    if (!activeScene) co_return; // The next market renews the offer.
    bundleManager->updateBundleOffer();
    onClose();
}

void BuildBundleMainPopUpRoute::onClose()
{
    if (callbackVoid) callbackVoid();
}

}
