#include "shop/monetization/interstitial_config_builder.h"

#include "backend/config/game_features.h"
#include "backend/config/remote_config.h"
#include "backend/player/api.h"
#include "runtime/util/time_utils.h"
#include "services/analytics/analytics_manager.h"

namespace quarrytide {

namespace {
constexpr auto section = "interstitials";

float seconds(const char* key, int usual)
{
    return static_cast<float>(RemoteConfig::getInt(section, key, usual));
}

bool isAdsDisabled(const PlayerCoreData& player)
{
    return !player.transactions.empty() || player.balances->getBalance("disableAds") > 0;
}

bool isStillNew(const Player& player)
{
    const int hours = RemoteConfig::getInt(section, "gracePeriodHours", 120);
    return BackendTime::Now().timeSince(player.created) < TimeUtilsMS::hours(hours == 0 ? 120 : hours);
}

bool canShowInterstitial()
{
    if (!GameFeatures::interstitialsEnabled || !RemoteConfig::getBool(section, "allowInterstitials")) return false;
    const Own<Player> player = Api::Instance().currentPlayer();
    return !isAdsDisabled(*player->coreData) && !isStillNew(*player);
}
}

InterstitialVideoBasicConfig InterstitialConfigBuilder::getConfig()
{
    return {.minIntervalBetweenImpressions = seconds("minIntervalBetweenImpressions", 45),
        .minIntervalAfterRewardedVideo = seconds("minIntervalAfterRewardedVideo", 120),
        .minIntervalAfterStart = seconds("minIntervalAfterStart", 60),
        .manualInit = true,
        .preloadPolicy = VideoAdPreloadPolicy::OnlyPreloadIfCanShow,
        .analytics = &AnalyticsManager::Instance(),
        .canShowVideoForPlayer = &canShowInterstitial};
}

}
