/*
 * Puts together the settings for interstitials from remote values and the game's own managers.
 */
#include "shop/monetization/interstitial_config_builder.h"

#include "backend/config/remote_config.h"
#include "services/analytics/analytics_manager.h"
#include "shop/monetization/monetization_manager.h"

namespace quarrytide {

namespace {
// `usual` is handed over as the fallback, so the interval after a rewarded video is 120 seconds
// unless configured otherwise.
float seconds(const char* key, int usual)
{
    return static_cast<float>(RemoteConfig::getInt("interstitials", key, usual));
}
}

InterstitialVideoBasicConfig InterstitialConfigBuilder::getConfig()
{
    // The intervals are read once, when this is called. Whether the player may see a video is a
    // function instead, so it is judged anew whenever it is asked.
    return {.minIntervalBetweenImpressions = seconds("minIntervalBetweenImpressions", 45),
        .minIntervalAfterRewardedVideo = seconds("minIntervalAfterRewardedVideo", 120),
        .minIntervalAfterStart = seconds("minIntervalAfterStart", 60),
        .manualInit = true,
        .preloadPolicy = VideoAdPreloadPolicy::OnlyPreloadIfCanShow,
        .analyticsAccessor = &AnalyticsManager::Instance(),
        .canShowVideoForPlayer = [] { return MonetizationManager::Instance().canShowInterstitial(); }};
}

}
