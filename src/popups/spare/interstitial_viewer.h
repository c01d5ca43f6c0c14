#pragma once

#include "popups/offers/turn_off_ads_route.h"
#include "services/ads/interstitial_video_manager.h"

namespace quarrytide {

// Shows an interstitial and then, now and again, offers the purchase that ends all advertisements.
struct InterstitialViewer {
    // A step of a scene's own flows. It only begins the interstitial.
    static auto inGameRoute(VideoAdReferrer placement)
    {
        return [placement](const auto& scene) { forget(miniRouteAsync(placement)); };
    }
    static auto miniRoute(VideoAdReferrer placement)
    {
        return [placement](const auto& scene, const auto& params) { forget(miniRouteAsync(placement)); };
    }
    static Task<> miniRouteAsync(VideoAdReferrer placement);
    static Task<> showInterstitial(VideoAdReferrer placement, Own<InGameEventInfo> currentEvent);
    static Task<> showInterstitialRoute(VideoAdReferrer placement, Own<InGameEventInfo> currentEvent);
    static bool allowDisableAdsPurchase();

    // The offer's flow. A test puts one of its own here, since this build has no advertisements to turn off.
    struct TurnOffAdsOffer {
        std::function<bool()> canDisableAds = &TurnOffAdsRoute::canDisableAds;
        std::function<Task<>()> startRoute = &TurnOffAdsRoute::startRoute;
    };
    static TurnOffAdsOffer& turnOffAdsOffer();

    static Own<InGameEventInfo> getCurrentEvent(); // That of the board on the screen, or none.
};

}
