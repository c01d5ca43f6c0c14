/*
 * Decides when an interstitial may come and runs the showing of one. The loading task hands the
 * game's interface and settings to both the manager and the viewer, and must have run before
 * anything can be shown. The viewer asks the manager before it starts, then waits for RewardedAds
 * and reports the outcome to analytics. The two share the time of the last video: the viewer
 * writes it, and the manager reads it to keep the intervals.
 */
#include "services/ads/interstitial_video_manager.h"

#include "data/time/backend_time_manager.h"
#include "engine/scene/scene_tree.h"
#include "services/ads/rewarded_ads.h"
#include "services/ads/rewarded_video_manager.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
bool isTooEarly(BackendTime last, float minInterval, std::string_view since)
{
    // The setting is in seconds and the elapsed time in milliseconds: 45 becomes 45000, so 44999
    // is too early and 45000 is not.
    if (static_cast<double>(BackendTime::Now().timeSince(last)) >= minInterval * 1000.0) return false;
    logInfo(fmt::format("[Interstitials] not enough time ({}s) since {}", minInterval, since));
    return true;
}
}

// ---- Availability -------------------------------------------------------------------------------------------------

Own<ILoadingTaskV2> InterstitialVideoManager::getLoadingTask(
    Own<ITrellisGameApi> gameApi, InterstitialVideoBasicConfig config)
{
    const auto init = [gameApi, config] {
        Instance().init(gameApi, config);
        InterstitialVideoViewer::Instance().init(gameApi, config);
    };
    return LoadingTaskV2::create(
        "InterstitialVideoManager.loading", {LoadingTaskV2::create("init", init), preloadVideoTask(config.manualInit)});
}

Own<ILoadingTaskV2> InterstitialVideoManager::preloadVideoTask(bool manualInit)
{
    // Enabling is listed first, since performInit() does nothing while no kind of advertisement is
    // enabled, and loadInterstitial() needs interstitials enabled too.
    std::vector<Own<ILoadingTaskV2>> tasks{
        LoadingTaskV2::create("updateInterstitialVideoStatus", [] { Instance().refreshAvailability(); })};
    if (!manualInit) tasks.push_back(RewardedAds::getInitLoadingTaskV2());
    tasks.push_back(RewardedAds::getInterstitialLoadingTaskV2());
    return LoadingTaskV2::create("Interstitial.preloadVideo", tasks);
}

void InterstitialVideoManager::init(const Own<ITrellisGameApi>& gameApi, const InterstitialVideoBasicConfig& newConfig)
{
    config = newConfig;
    start(gameApi);
    // Set again at each log-in, so minIntervalAfterStart counts from the latest one.
    startTime = BackendTime::Now();
}

bool InterstitialVideoManager::canShow() const
{
    return RewardedAds::canShowInterstitial();
}

bool InterstitialVideoManager::isReadyToShow()
{
    if (!videoAvailability.value()) return false;
    const BackendTime lastVideo = InterstitialVideoViewer::Instance().lastVideoTime.value();
    const BackendTime lastRewarded = RewardedVideoViewer::Instance().lastVideoTime.value();
    // The first interval that hasn't passed stops the check, so the log names a single reason.
    if (isTooEarly(lastVideo, config->minIntervalBetweenImpressions, "last interstitial")
        || isTooEarly(startTime, config->minIntervalAfterStart, "start")
        || isTooEarly(lastRewarded, config->minIntervalAfterRewardedVideo, "last rewarded video"))
        return false;
    return canShowVideoForPlayer() && canShow();
}

void InterstitialVideoManager::refreshAvailability()
{
    const bool allowed = isAllowed();
    if (!config) return;
    // Without the flag interstitials are enabled at once. With it they wait until isAllowed()
    // agrees, and the load is asked for here because one asked for at start-up does nothing while
    // they are disabled.
    if (!hasFlag(config->preloadPolicy, VideoAdPreloadPolicy::OnlyPreloadIfCanShow)) {
        RewardedAds::setInterstitialEnabled(true);
    } else if (allowed && !RewardedAds::isInterstitialEnabled()) {
        RewardedAds::setInterstitialEnabled(true);
        RewardedAds::loadInterstitial();
    }
}

// While nobody wants interstitials there is no hurry.
Task<> InterstitialVideoManager::betweenLooks(CancellationToken token)
{
    if (RewardedAds::isInterstitialEnabled()) co_return;
    if (!videoAvailability.value()) refreshAvailability();
    co_await delay(10000, token);
}

// ---- Playing ------------------------------------------------------------------------------------------------------

void InterstitialVideoViewer::init(Own<ITrellisGameApi> newApi, const InterstitialVideoBasicConfig& newConfig)
{
    api = std::move(newApi);
    config = newConfig;
    GamePauseResume::onGameResume().subscribe(api->context(), [this] { onGameResume(); });
}

void InterstitialVideoViewer::onGameResume()
{
    // Coming back to the game counts like a video, so no interstitial follows until
    // minIntervalBetweenImpressions has passed.
    if (BackendTime::isTimeValid()) lastVideoTime.setValue(BackendTime::Now());
}

void InterstitialVideoViewer::log(VideoAdAnalyticsEvent event, const Parameters& parameters) const
{
    if (config.analyticsAccessor) guarded([&] { config.analyticsAccessor->logInterstitialVideo(event, *parameters); });
}

Task<bool> InterstitialVideoViewer::showVideoRouteAsync(Parameters parameters)
{
    auto& manager = InterstitialVideoManager::Instance();
    if (!api) logError("InterstitialVideo not enabled");
    if (!api || !manager.isReadyToShow()) co_return false;

    SceneIsBusy busy(api);
    parameters->totalWatchedVideos = manager.getWatchedVideosQuantity() + 1;
    log(VideoAdAnalyticsEvent::Start, parameters);
    isVideoActive.setValue(true);
    BackendTimeManager::pauseTimeChecks();

    const auto countImpression = manager.impressionCounter(); // be it for a click or for the end
    const bool watched = co_await RewardedAds::showInterstitialAsync([this, parameters, countImpression] {
        log(VideoAdAnalyticsEvent::Click, parameters);
        countImpression();
    });
    BackendTimeManager::resumeTimeChecks();
    busy.end();
    // A cancelled one leaves the time alone here, so it doesn't hold back the next.
    if (watched) lastVideoTime.setValue(BackendTime::Now());
    log(watched ? VideoAdAnalyticsEvent::Finish : VideoAdAnalyticsEvent::Cancel, parameters);
    if (watched) countImpression();
    // The next one is asked for now, so that it can be ready by the time the interval ends.
    RewardedAds::loadInterstitial();
    manager.checkVideoAvailability();
    onVideoFinished.emit();
    // Cleared after onVideoFinished, so its listeners still find the video active.
    isVideoActive.setValue(false);
    co_return watched;
}

}
