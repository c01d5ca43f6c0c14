#pragma once

#include "data/json/json.h"

namespace quarrytide {

// The account that the advertisement service is set up with, from the build's settings.
struct GameConfigAds {
    static JSONObject applovinConfig();
};

// The form in which the service takes it. Units that are empty are left out.
struct AdsAppLovin {
    static JSONObject create(const std::string& sdkKey, const std::string& rewardedUnit,
        const std::string& interstitialUnit, const std::string& privacyPolicyUrl, const std::string& termsOfServiceUrl);
};

}
