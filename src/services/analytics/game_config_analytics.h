#pragma once

#include "services/analytics/statistics_providers.h"

namespace quarrytide {

// The game's accounts with its analytics services. Ids, keys and tokens stand in assets/settings.json.
struct GameConfigAnalytics {
    static Statistics2_DevToDev::Config devToDev();
    static Statistics2_Adjust::Config adjustConfig();
    static Statistics2_ByteBrew::Config byteBrewConfig();
};

}
