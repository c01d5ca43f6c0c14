#pragma once

#include "data/loading/loading_task_v2.h"
#include "runtime/app/signal.h"
#include "services/ads/video_ad_analytics.h"
#include "services/ads/video_ad_manager.h"

namespace quarrytide {

// How the game wants its rewarded videos. Times are in seconds.
struct RewardedVideoBasicConfig {
    float maxLoadTime = 6.5f; // How long the player waits for the next video to load, in seconds.
    float maxLoadTimeInitial = 12;
    bool manualInit = false; // the start-up starts the advertisement service itself
    VideoAdPreloadPolicy preloadPolicy = VideoAdPreloadPolicy::OnlyPreloadIfCanShow;
    Ref<IRewardedVideoAnalytics> analyticsAccessor;
    std::function<bool()> canShowVideoForPlayer = [] { return true; };
};

// Whether a rewarded video can be offered now.
class RewardedVideoManager final : public Singleton<RewardedVideoManager>, public VideoAdManager {
public:
    static constexpr auto KEY_WATCHED = "rewardedImpressions";
    RewardedVideoManager()
        : VideoAdManager(KEY_WATCHED)
    {
    }

    // Runs at each log-in, on the same manager and viewer.
    static Own<ILoadingTaskV2> getLoadingTaskV2(Own<ITrellisGameApi> gameApi, RewardedVideoBasicConfig config);

    void init(const Own<ITrellisGameApi>& gameApi, const RewardedVideoBasicConfig& newConfig);
    bool isReadyToShow() override;

private:
    static Own<ILoadingTaskV2> preloadVideoTaskV2(bool manualInit);
    static Task<> initialWaitFillRate(float seconds);
    bool canShow() const override;
    bool canShowVideoForPlayer() const override { return config && config->canShowVideoForPlayer(); }
    void refreshAvailability() override;

    std::optional<RewardedVideoBasicConfig> config; // none before init()
};

// Plays rewarded videos. Whoever offers one asks
//
//     if (co_await GameRewardedVideo::Viewer().showVideoAndLoadNextRoute(
//             GameRewardedVideo::createReferer(VideoAdReferrer::SkipTime, event)))
//         giveReward();
//
// The answer is true when the player has watched to the end, or has spent half a minute on it.
class RewardedVideoViewer final : public Singleton<RewardedVideoViewer> {
public:
    static constexpr int SECONDS_DELAY_FOR_RV = 30;
    using Parameters = Own<RewardedVideoAnalyticsParameters>;
    using Callback = std::function<void(bool)>;

    BehaviorSubject<BackendTime> lastVideoTime; // when one was last watched to its end; unset at first
    SignalVoid onVideoFinished; // Raised after each video, whether it was watched to its end or not.
    BehaviorSubject<bool> isVideoActive{false};

    void init(Own<ITrellisGameApi> newApi, const RewardedVideoBasicConfig& newConfig);
    // It ends once the next video has had its time to load.
    Task<bool> showVideoAndLoadNextRoute(Parameters parameters);
    void showVideoAndLoadNextRoute(const Parameters& parameters, Callback callback);
    // The callback receives the provider's result at once.
    void showVideoRoute(const Parameters& parameters, Callback callback);
    // Ends with the provider's result once the next video has had its time to load.
    Task<bool> showVideoAsync(Parameters parameters);
    void showNoVideoFillRateToast();

private:
    Task<> waitUntilFillRateInteractive();
    // Also completes the parameters and logs them.
    bool getNewResultForCallback(bool success, const Parameters& parameters, BackendTime lastTimeBeforeRv);
    void log(VideoAdAnalyticsEvent event, const Parameters& parameters) const;

    Own<ITrellisGameApi> api; // none before init()
    RewardedVideoBasicConfig config;
};

struct GameRewardedVideo {
    static RewardedVideoManager& Manager() { return RewardedVideoManager::Instance(); }
    static RewardedVideoViewer& Viewer() { return RewardedVideoViewer::Instance(); }
    static RewardedVideoViewer::Parameters createReferer(
        VideoAdReferrer placement, Own<InGameEventInfo> currentEvent, Own<TransactionBenefit> reward = {})
    {
        return RewardedVideoAnalyticsParameters::create(placement, {}, {std::move(currentEvent), std::move(reward)});
    }
};

}
