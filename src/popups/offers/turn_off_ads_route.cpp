/*
 * Decides whether the offer to remove ads may be shown, shows it, and runs the payment when its
 * button is clicked. startRoute waits for the pop-up, while the purchase runs as a task of its
 * own, started from the click.
 */
#include "popups/offers/turn_off_ads_route.h"

#include "backend/config/game_features.h"
#include "backend/config/pricelist_manager.h"
#include "popups/offers/turn_off_ads_pop_up.h"
#include "services/ads/interstitial_video_manager.h"
#include "shop/monetization/monetization_manager.h"
#include "shop/payments/payment_route.h"
#include "shop/payments/product_id.h"

namespace quarrytide {

PaymentProductId& TurnOffAdsRoute::productId()
{
    // The caller gets a reference, so assigning to it changes the product that the check, the
    // pop-up and the purchase use from then on.
    static PerRun<PaymentProductId> id{ProductId::InApp_TurnOffAds};
    return *id;
}

bool TurnOffAdsRoute::canDisableAds()
{
    // The product needs a benefit in the price list, and at least one interstitial must have been
    // watched.
    return GameFeatures::allowDisableAds && MonetizationManager::Instance().canShowInterstitial()
        && PricelistManager::Instance().getPurchaseBenefit(productId())
        && GameInterstitialVideo::Manager().getWatchedVideosQuantity() > 0;
}

Task<> TurnOffAdsRoute::startRoute()
{
    if (canDisableAds()) co_await showPopUp();
    // Runs on both paths, whether or not the offer was shown.
    MonetizationManager::Instance().refreshDisableAds();
}

Task<bool> TurnOffAdsRoute::showPopUp()
{
    return TurnOffAdsPopUp::createPopUp(productId(), [](Ref<TurnOffAdsPopUp> popUp) {
        popUp->onBuyClick.AddListener(popUp, [popUp] { forget(buyTurnOffAds(popUp)); });
    });
}

Task<> TurnOffAdsRoute::buyTurnOffAds(Ref<TurnOffAdsPopUp> popUp)
{
    const PaymentRoute::Params params(productId(), {RefererCategory::DisableAds, ""}, nullptr);
    const bool hasPaid = co_await popUp->parentScene()->paymentRoute().buy(params);
    // The pop-up may have gone while the payment was awaited, so it is tested again before use.
    if (hasPaid && popUp) popUp->purchaseSuccess();
}

}
