#pragma once

#include "services/ads/interstitial_video_manager.h"

namespace quarrytide {

// How often interstitials may come, and who sees them at all: nobody who has paid, and nobody who is new.
struct InterstitialConfigBuilder {
    static InterstitialVideoBasicConfig getConfig();
};

}
