#pragma once

#include "backend/config/game_config.h"
#include "backend/config/remote_config.h"

namespace quarrytide {

// What this build of the game offers.
struct GameFeatures {
    static constexpr bool pushNotifications = true;
    static constexpr bool allowDisableAds = true;
    static constexpr bool battlePassFeature = true;
    static constexpr bool salesFeature = true;
    static constexpr bool dailyVideoBonusFeature = true;
    static constexpr bool flyExtraBonus = true;
    static constexpr bool flyRvBonus = true;
    static constexpr bool vipAccount = true;
    static constexpr bool weekendTournamentFeature = true;
    static constexpr bool piggyBankFeature = true;
    static constexpr bool ordersCompleteCameraFocus = true;
    static constexpr bool facebookSdk = true;
    static constexpr bool realMoneyInApps = true;
    static constexpr bool interstitialsEnabled = false;

    static constexpr bool only(GameRegion region) { return GameRegionConfig::isRegion(region); }

    // On when it is 1. The backend can switch them off with any other number but 0.
    static int dailyObjectivesFeature()
    {
        return RemoteConfig::getInt("dailyObjectives", "dailyObjectivesFeatureEnable", 1);
    }
};

}
