#pragma once

#include "data/loading/loading_task_v2.h"
#include "runtime/subjects/subject.h"
#include "services/ads/video_ad_analytics.h"
#include "services/ads/video_ad_manager.h"

namespace quarrytide {

// How the game wants its interstitials: advertisements between two moments of play. Times are in seconds.
struct InterstitialVideoBasicConfig {
    float minIntervalBetweenImpressions = 45;
    float minIntervalAfterRewardedVideo = 120;
    float minIntervalAfterStart = 60;
    bool manualInit = false; // the start-up starts the advertisement service itself
    VideoAdPreloadPolicy preloadPolicy = VideoAdPreloadPolicy::OnlyPreloadIfCanShow;
    Ref<IInterstitialVideoAnalytics> analyticsAccessor;
    std::function<bool()> canShowVideoForPlayer = [] { return true; };
};

// Whether an interstitial may come now. In this build the player never sees any, and it only keeps looking.
class InterstitialVideoManager final : public Singleton<InterstitialVideoManager>, public VideoAdManager {
public:
    static constexpr auto KEY_WATCHED = "interstitialImpressions";
    InterstitialVideoManager()
        : VideoAdManager(KEY_WATCHED)
    {
    }

    // Runs at each log-in, on the same manager and viewer.
    static Own<ILoadingTaskV2> getLoadingTask(Own<ITrellisGameApi> gameApi, InterstitialVideoBasicConfig config);

    void init(const Own<ITrellisGameApi>& gameApi, const InterstitialVideoBasicConfig& newConfig);
    bool isReadyToShow() override; // says in the log when it is too early

private:
    static Own<ILoadingTaskV2> preloadVideoTask(bool manualInit);
    bool canShow() const override;
    bool canShowVideoForPlayer() const override { return config && config->canShowVideoForPlayer(); }
    void refreshAvailability() override;
    Task<> betweenLooks(CancellationToken token) override;

    std::optional<InterstitialVideoBasicConfig> config; // none before init()
    BackendTime startTime;
};

class InterstitialVideoViewer final : public Singleton<InterstitialVideoViewer> {
public:
    using Parameters = Own<InterstitialVideoAnalyticsParameters>;

    BehaviorSubject<BackendTime> lastVideoTime; // the last one watched, or the last return to the game
    Subject<> onVideoFinished; // after each, watched or not
    BehaviorSubject<bool> isVideoActive{false};

    void init(Own<ITrellisGameApi> newApi, const InterstitialVideoBasicConfig& newConfig);
    Task<bool> showVideoRouteAsync(Parameters parameters); // true when it was watched to its end

private:
    void onGameResume();
    void log(VideoAdAnalyticsEvent event, const Parameters& parameters) const;

    Own<ITrellisGameApi> api; // none before init()
    InterstitialVideoBasicConfig config;
};

struct GameInterstitialVideo {
    static InterstitialVideoManager& Manager() { return InterstitialVideoManager::Instance(); }
    static InterstitialVideoViewer& Viewer() { return InterstitialVideoViewer::Instance(); }
    static InterstitialVideoViewer::Parameters createReferer(
        VideoAdReferrer placement, Own<InGameEventInfo> currentEvent)
    {
        return InterstitialVideoAnalyticsParameters::create(placement, {std::move(currentEvent), {}});
    }
};

}
