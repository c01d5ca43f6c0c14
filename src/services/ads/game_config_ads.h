#pragma once

#include "data/json/json.h"

namespace quarrytide {

// The account that the advertisement service is set up with, from the build's settings.
struct GameConfigAds {
    static JSONObject applovinConfig();
};

}
