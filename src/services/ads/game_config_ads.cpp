/*
 * Builds the advertisement service's settings from the "ads" section and the game's privacy
 * address. For Amazon's store it reads amazonRewardedUnit and amazonInterstitialUnit, for any
 * other, unknown included, otherRewardedUnit and otherInterstitialUnit.
 */
#include "services/ads/game_config_ads.h"

#include "backend/config/game_config.h"
#include "data/json/game_settings.h"
#include "runtime/util/is_package_installed.h"
#include "services/ads/rewarded_ads.h"

namespace quarrytide {

JSONObject GameConfigAds::applovinConfig()
{
    const bool amazon = IsPackageInstalled::CurrentGameStore() == GameStore::Amazon;
    const std::string section = "ads", store = amazon ? "amazon" : "other";
    return AdsAppLovin::create(GameSettings::text(section, "sdkKey"),
        GameSettings::text(section, store + "RewardedUnit"), GameSettings::text(section, store + "InterstitialUnit"),
        GameConfig::PrivacyPolicyUrl(), "");
}

}
