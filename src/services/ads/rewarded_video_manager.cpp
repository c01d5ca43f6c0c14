/*
 * Decides whether a rewarded video can be offered, and plays it. The manager builds the start-up
 * tasks and keeps the availability; the viewer asks it before a show, takes the impression counter
 * from it and makes it look again afterwards. Both need init(), which the first loading task
 * calls: until then the viewer has no api and answers each request with false.
 */
#include "services/ads/rewarded_video_manager.h"

#include "data/time/backend_time_manager.h"
#include "data/translations/translation.h"
#include "engine/scene/scene_tree.h"
#include "runtime/routes/call_after.h"
#include "services/ads/rewarded_ads.h"

namespace quarrytide {

// ---- Availability -------------------------------------------------------------------------------------------------

Own<ILoadingTaskV2> RewardedVideoManager::getLoadingTaskV2(
    Own<ITrellisGameApi> gameApi, RewardedVideoBasicConfig config)
{
    // The init task stands first because the others build on it: refreshAvailability() changes
    // nothing while there is no config.
    std::vector<Own<ILoadingTaskV2>> tasks{
        LoadingTaskV2::create("init",
            [gameApi, config] {
                Instance().init(gameApi, config);
                RewardedVideoViewer::Instance().init(gameApi, config);
            }),
        preloadVideoTaskV2(config.manualInit),
    };
    // The policy is a set of bits. The default, 1, gives 1 & 2 = 0 and adds no wait; a policy of 3
    // waits and also preloads only for players who are allowed.
    if (hasFlag(config.preloadPolicy, VideoAdPreloadPolicy::WaitUntilPreloaded))
        tasks.push_back(LoadingTaskV2::create(
            "WaitFillRate", [seconds = config.maxLoadTimeInitial] { return initialWaitFillRate(seconds); }));
    return LoadingTaskV2::create("RewardedVideoManager.loading", tasks);
}

Own<ILoadingTaskV2> RewardedVideoManager::preloadVideoTaskV2(bool manualInit)
{
    std::vector<Own<ILoadingTaskV2>> tasks{
        LoadingTaskV2::create("updateRewardedVideoStatus", [] { Instance().refreshAvailability(); })};
    if (!manualInit) tasks.push_back(RewardedAds::getInitLoadingTaskV2());
    tasks.push_back(RewardedAds::getRewardedLoadingTaskV2());
    return LoadingTaskV2::create("RewardedVideo.preloadVideo", tasks);
}

Task<> RewardedVideoManager::initialWaitFillRate(float seconds)
{
    logWarning("Starting wait for Fill Rate");
    co_await RewardedAds::waitUntilFillRateAsync(AdType::RewardedVideo, seconds);
    logWarning("Finishing wait for Fill Rate");
}

void RewardedVideoManager::init(const Own<ITrellisGameApi>& gameApi, const RewardedVideoBasicConfig& newConfig)
{
    config = newConfig;
    start(gameApi);
}

bool RewardedVideoManager::canShow() const
{
    return RewardedAds::canShowRewarded();
}

bool RewardedVideoManager::isReadyToShow()
{
    // The stored value includes the player's permission but may be some seconds old; canShow() is
    // fresh but knows nothing of that permission. Hence both.
    return videoAvailability.value() && canShow();
}

void RewardedVideoManager::refreshAvailability()
{
    const bool allowed = isAllowed();
    if (!config) return;
    const bool onlyIfAllowed = hasFlag(config->preloadPolicy, VideoAdPreloadPolicy::OnlyPreloadIfCanShow);
    // Without OnlyPreloadIfCanShow the videos are switched on for a player who isn't allowed yet
    // too; setFillRate() still keeps the offer hidden from them.
    RewardedAds::setRewardedVideoEnabled(allowed || !onlyIfAllowed);
}

// ---- Playing ------------------------------------------------------------------------------------------------------

void RewardedVideoViewer::init(Own<ITrellisGameApi> newApi, const RewardedVideoBasicConfig& newConfig)
{
    api = std::move(newApi);
    config = newConfig;
}

void RewardedVideoViewer::log(VideoAdAnalyticsEvent event, const Parameters& parameters) const
{
    if (config.analyticsAccessor) guarded([&] { config.analyticsAccessor->logRewardedVideo(event, *parameters); });
}

void RewardedVideoViewer::showNoVideoFillRateToast()
{
    if (!api) {
        logError("RewardedVideo not enabled");
        return;
    }
    if (const auto scene = api->activeScene())
        scene->showToast(Translation::_("The video is not available now. Please try again later"));
}

void RewardedVideoViewer::showVideoRoute(const Parameters& parameters, Callback callback)
{
    auto& manager = RewardedVideoManager::Instance();
    // A refusal calls back before this method returns, and neither logs anything nor touches
    // isVideoActive.
    if (!api || !manager.isReadyToShow()) {
        showNoVideoFillRateToast();
        callback(false);
        return;
    }
    SceneIsBusy busy(api);
    // Includes the video about to start: after 4 watched ones it is 5. The stored counter itself
    // rises only through countImpression.
    parameters->totalWatchedVideos = manager.getWatchedVideosQuantity() + 1;
    log(VideoAdAnalyticsEvent::Start, parameters);
    isVideoActive.setValue(true);
    BackendTimeManager::pauseTimeChecks();

    const auto countImpression = manager.impressionCounter(); // be it for a click or for the end
    // It is mutable because busy.end() empties the lambda's own copy of the sign.
    const auto onResult = [this, busy, parameters, countImpression, callback = std::move(callback)](
                              bool success) mutable {
        busy.end();
        BackendTimeManager::resumeTimeChecks();
        // Set before the callback runs, so that the callback already finds the new time.
        if (success) lastVideoTime.setValue(BackendTime::Now());
        log(success ? VideoAdAnalyticsEvent::Finish : VideoAdAnalyticsEvent::Cancel, parameters);
        if (success) countImpression();
        guarded([&] { callback(success); });
        RewardedAds::loadRewarded();
        RewardedVideoManager::Instance().checkVideoAvailability();
        onVideoFinished.Invoke();
        // Comes last, so whoever listens to onVideoFinished still sees the video as active.
        isVideoActive.setValue(false);
    };
    RewardedAds::showVideo(onResult, [this, parameters, countImpression] {
        log(VideoAdAnalyticsEvent::Click, parameters);
        countImpression();
    });
}

Task<bool> RewardedVideoViewer::showVideoAsync(Parameters parameters)
{
    const Completion<bool> shown;
    showVideoRoute(parameters, [shown](bool success) { shown.set(success); });
    const bool success = co_await shown;
    // The wait follows a refusal or a cancelled video as well; the result was fixed before it and
    // isn't changed by it.
    co_await waitUntilFillRateInteractive();
    co_return success;
}

Task<bool> RewardedVideoViewer::showVideoAndLoadNextRoute(Parameters parameters)
{
    // Taken before the show, so the time measured covers the video and the wait for the next one.
    // A video closed after 25 seconds and a wait of 5 make up the full 30.
    const BackendTime lastTimeBeforeRv = BackendTime::Now();
    const bool success = co_await showVideoAsync(parameters);
    co_return getNewResultForCallback(success, parameters, lastTimeBeforeRv);
}

void RewardedVideoViewer::showVideoAndLoadNextRoute(const Parameters& parameters, Callback callback)
{
    quarrytide::forget(callAfter(showVideoAndLoadNextRoute(parameters), std::move(callback)));
}

Task<> RewardedVideoViewer::waitUntilFillRateInteractive()
{
    if (!api) co_return;
    SceneIsBusy busy(api);
    co_await RewardedAds::waitUntilFillRateAsync(AdType::RewardedVideo, config.maxLoadTime);
    busy.end();
    // Looks again after the wait, so that isReadyToShow() doesn't answer from a value stored
    // before the next video was there.
    RewardedVideoManager::Instance().checkVideoAvailability();
}

bool RewardedVideoViewer::getNewResultForCallback(
    bool success, const Parameters& parameters, BackendTime lastTimeBeforeRv)
{
    const int64_t elapsed = BackendTime::Now().timeSince(lastTimeBeforeRv);
    parameters->isSuccess = success;
    parameters->timeHasPassedSeconds = static_cast<int>(elapsed / 1000);
    parameters->fillRate = RewardedVideoManager::Instance().isReadyToShow();
    log(VideoAdAnalyticsEvent::ImpressionInfo, parameters);
    // Compared in milliseconds: 29,999 isn't enough, 30,000 is. So a cancelled video can give true
    // here while isSuccess stays false.
    const bool isTimeHasPassed = elapsed >= SECONDS_DELAY_FOR_RV * 1000;
    return success || isTimeHasPassed;
}

}
