/*
 * Shows an interstitial if one is ready and, after a watched one, may start the offer to turn
 * advertisements off. The flow runs from the mini route, which adds the current event, through the
 * readiness check to the viewer and then the offer. The offer is shared by the check and the
 * start, so replacing its functions changes both.
 */
#include "popups/spare/interstitial_viewer.h"

#include "backend/config/remote_config.h"
#include "board/game/i_merge_world_controller.h"
#include "board/tables/i_merge_table_controller.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

namespace {
PerRun<InterstitialViewer::TurnOffAdsOffer> adsOffer;
}

// This is a reference to the shared offer itself, so what the caller assigns is used by the next
// interstitial.
InterstitialViewer::TurnOffAdsOffer& InterstitialViewer::turnOffAdsOffer()
{
    return *adsOffer;
}

Own<InGameEventInfo> InterstitialViewer::getCurrentEvent()
{
    const auto scene = as<MergeWorldSceneBase>(GameScene::activeScene());
    // A scene of another kind, or one with no world controller or table, gives no event, and the
    // interstitial goes ahead without one.
    const auto table = scene && scene->worldController ? scene->worldController->tableController() : nullptr;
    return table ? table->eventInfo() : nullptr;
}

Task<> InterstitialViewer::miniRouteAsync(VideoAdReferrer placement)
{
    return showInterstitial(placement, getCurrentEvent());
}

Task<> InterstitialViewer::showInterstitial(VideoAdReferrer placement, Own<InGameEventInfo> currentEvent)
{
    // When nothing is ready the task simply ends, and no offer follows.
    if (GameInterstitialVideo::Manager().isReadyToShow()) co_await showInterstitialRoute(placement, currentEvent);
}

Task<> InterstitialViewer::showInterstitialRoute(VideoAdReferrer placement, Own<InGameEventInfo> currentEvent)
{
    auto& viewer = GameInterstitialVideo::Viewer();
    const bool watched =
        co_await viewer.showVideoRouteAsync(GameInterstitialVideo::createReferer(placement, currentEvent));
    // The order matters: an interstitial that was not watched to the viewer's satisfaction never
    // reaches the count below.
    if (watched && allowDisableAdsPurchase()) co_await adsOffer->startRoute();
}

// After the first one and then after every so many.
bool InterstitialViewer::allowDisableAdsPurchase()
{
    if (!adsOffer->canDisableAds()) return false;
    const int watched = GameInterstitialVideo::Manager().getWatchedVideosQuantity();
    const int periodToShowPopUp = RemoteConfig::getInt("interstitials", "disableAdsOfferImpressions", 20);
    // With the default of 20 the offer comes at counts 1, 20, 40 and so on.
    return watched == 1 || watched % periodToShowPopUp == 0; // the configuration never gives 0
}

}
