/*
 * Opens the ad debugger, or shows an ad with a callback that logs whether it was shown.
 */
#include "devtools/pages/services/app_lovin_game_test.h"

#include "devtools/pages/page_texts.h"
#include "engine/core/log.h"
#include "services/ads/rewarded_ads.h"

namespace quarrytide {

namespace {
RewardedAds::Callback logResultOf(std::string kind)
{
    // kind is captured by value because the callback outlives this call. An interstitial that was
    // shown logs "interstitial result: True".
    return [kind](bool wasShown) { logWarning("[Applovin GameTest] " + kind + " result: " + PageTexts::of(wasShown)); };
}
}

void AppLovinGameTest::drawWidget()
{
    if (Button("Show MAX Debugger")) {
        logInfo("Show MAX Debugger");
        RewardedAds::enableDebug();
    }
    if (Button("Show Rewarded Video")) RewardedAds::showVideo(logResultOf("rewarded video"), {});
    if (Button("Show Interstitial")) RewardedAds::showInterstitial(logResultOf("interstitial"), {});
}

}
