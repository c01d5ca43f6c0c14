/*
 * Builds the JSON that sets up the advertisement service, with the units chosen by the store that
 * the game came from.
 */
#include "backend/config/game_config_ads.h"

#include "backend/config/game_config.h"
#include "data/json/game_settings.h"
#include "runtime/util/is_package_installed.h"

namespace quarrytide {

JSONObject GameConfigAds::applovinConfig()
{
    const bool amazon = IsPackageInstalled::CurrentGameStore() == GameStore::Amazon;
    // The store's name begins the name of the setting: on Amazon the rewarded unit is read from
    // amazonRewardedUnit, in whatever other store from otherRewardedUnit.
    const std::string section = "ads", store = amazon ? "amazon" : "other";
    // PrivacyPolicyUrl prefers the page of an own backend, so that backend has to be chosen before
    // this runs.
    return AdsAppLovin::create(GameSettings::text(section, "sdkKey"),
        GameSettings::text(section, store + "RewardedUnit"), GameSettings::text(section, store + "InterstitialUnit"),
        GameConfig::PrivacyPolicyUrl(), "");
}

JSONObject AdsAppLovin::create(const std::string& sdkKey, const std::string& rewardedUnit,
    const std::string& interstitialUnit, const std::string& privacyPolicyUrl, const std::string& termsOfServiceUrl)
{
    JSONObject config;
    config.set("id", sdkKey);
    if (!rewardedUnit.empty()) config.set("rewardedUnit", rewardedUnit);
    if (!interstitialUnit.empty()) config.set("interstitialUnit", interstitialUnit);
    config.set("provider", "applovin");
    config.set("privacyPolicy", privacyPolicyUrl);
    config.set("termsOfService", termsOfServiceUrl);
    return config;
}

}
