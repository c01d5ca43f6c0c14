#pragma once

#include "services/ads/interstitial_video_manager.h"
#include "services/ads/rewarded_video_manager.h"

namespace quarrytide {

// What the start-up runs, at each log-in, for the counters of the player and for the videos. The counters come first.
struct TrellisLoading {
    static Own<ILoadingTaskV2> getLoadingTask(Own<ITrellisGameApi> api);
    static void restart() { } // A new log-in calls it. These services have nothing to drop.
    static Own<ILoadingTaskV2> getRewardedVideoLoadingTask(Own<ITrellisGameApi> api, RewardedVideoBasicConfig config)
    {
        return RewardedVideoManager::getLoadingTaskV2(std::move(api), std::move(config));
    }
    static Own<ILoadingTaskV2> getInterstitialVideoLoadingTask(
        Own<ITrellisGameApi> api, InterstitialVideoBasicConfig config)
    {
        return InterstitialVideoManager::getLoadingTask(std::move(api), std::move(config));
    }
};

}
