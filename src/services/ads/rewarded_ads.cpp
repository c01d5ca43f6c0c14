/*
 * Keeps the state of the advertisement service for one run and lets one advertisement at a time
 * through to the provider. A kind must be enabled and the provider's init called before it can
 * load or show. A show stores the caller's callbacks, stops the sound and hands over to the
 * provider, whose answer comes back through lastCallback(), which starts the sound again and tells
 * the caller. Both kinds share the two stored callbacks, and the loading tasks wrap the same steps
 * for the start-up.
 */
#include "services/ads/rewarded_ads.h"

#include "engine/audio/audio.h"
#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/per_run.h"
#include "engine/core/waits.h"
#include "engine/scene/scene_tree.h"
#include "services/bridge/anr_check.h"
#include "services/bridge/u_java_method_storage.h"

#include <map>

namespace quarrytide {

namespace {
struct AdsState {
    std::unique_ptr<IRewardedAdsProvider> provider = std::make_unique<RewardedAdsAndroidProvider>();
    bool isInitMade = false;
    // Set when the provider reports back, while isInitMade says only that it was asked.
    bool networkInitMade = false;
    bool isRewardedVideoEnabled = false;
    bool isInterstitialEnabled = false;
    JSONObject networkId = nullptr;
    std::map<AdType, double> lastSuccessAvailability; // by the game's clock
    RewardedAds::Callback fnLastCallback; // set while an advertisement is shown
    std::function<void()> fnLastVideoClickCallback;
};
PerRun<AdsState> ads;

std::string shortAdName(AdType type)
{
    return type == AdType::RewardedVideo ? "RewVid" : "Inters";
}
}

void RewardedAds::setConfig(const JSONObject& config)
{
    ads->networkId = config;
    // Does nothing yet if no kind is enabled; a later performInit() then uses the stored settings.
    performInit();
}

void RewardedAds::performInit()
{
    if (ads->isInitMade || !(ads->isRewardedVideoEnabled || ads->isInterstitialEnabled)) return;
    // Raised before the provider is called, so another call can't start it twice.
    ads->isInitMade = true;
    ads->provider->init(ads->networkId, [] { ads->networkInitMade = true; });
}

Task<> RewardedAds::initAndWait()
{
    // With no kind enabled isInitMade stays false, and the wait ends at once.
    performInit();
    while (ads->isInitMade && !ads->networkInitMade) co_await nextFrame();
}

bool RewardedAds::isRewardedVideoEnabled()
{
    return ads->isRewardedVideoEnabled;
}

void RewardedAds::setRewardedVideoEnabled(bool enabled)
{
    ads->isRewardedVideoEnabled = enabled;
}

bool RewardedAds::isInterstitialEnabled()
{
    return ads->isInterstitialEnabled;
}

void RewardedAds::setInterstitialEnabled(bool enabled)
{
    ads->isInterstitialEnabled = enabled;
}

bool RewardedAds::isEnabled(AdType type)
{
    return type == AdType::RewardedVideo ? ads->isRewardedVideoEnabled : ads->isInterstitialEnabled;
}

bool RewardedAds::isAdAvailable(AdType type)
{
    double& lastSuccess = ads->lastSuccessAvailability[type];
    const double now = Clock::gameSeconds();
    // A yes is believed for MAX_SUCCESS_AVAILABILITY seconds without asking the provider. A no
    // isn't kept, so the next question goes to it again. Zero, which a new entry starts with,
    // means there is no recent yes.
    if (lastSuccess > 0 && now - lastSuccess <= MAX_SUCCESS_AVAILABILITY) return true;
    if (!ads->isInitMade) return false;
    const bool available =
        type == AdType::RewardedVideo ? ads->provider->isVideoAvailable() : ads->provider->isInterstitialAvailable();
    if (available) lastSuccess = now;
    return available;
}

bool RewardedAds::canShow(AdType type)
{
    // A stored callback means that an advertisement is still on, and a second one is refused.
    return ads->isInitMade && isEnabled(type) && !ads->fnLastCallback && isAdAvailable(type);
}

bool RewardedAds::canLoad(AdType type)
{
    return ads->isInitMade && isEnabled(type) && !isAdAvailable(type);
}

void RewardedAds::showVideo(Callback callback, std::function<void()> onVideoClick)
{
    showAd(AdType::RewardedVideo, std::move(callback), std::move(onVideoClick));
}

void RewardedAds::showInterstitial(Callback callback, std::function<void()> onVideoClick)
{
    showAd(AdType::Interstitial, std::move(callback), std::move(onVideoClick));
}

Task<bool> RewardedAds::showInterstitialAsync(std::function<void()> onVideoClick)
{
    // A refused show calls back before showInterstitial() returns, so the completion may already
    // hold false when its task is taken.
    const Completion<bool> shown;
    showInterstitial([shown](bool success) { shown.set(success); }, std::move(onVideoClick));
    return shown.task();
}

void RewardedAds::showAd(AdType type, Callback callback, std::function<void()> onClick)
{
    if (!canShow(type)) {
        callback(false);
        return;
    }
    Audio::setPaused(true);
    AnrCheck::setMessage(shortAdName(type) + ".st");
    // Also marks the show as in progress for canShow(), so it is set before the provider is
    // called.
    ads->fnLastCallback = [type, callback = std::move(callback)](bool success) {
        Audio::setPaused(false);
        AnrCheck::setMessage(shortAdName(type) + ".fn");
        callback(success);
    };
    ads->fnLastVideoClickCallback = std::move(onClick);
    providerShow(type);
}

void RewardedAds::providerShow(AdType type)
{
    ads->lastSuccessAvailability[type] = 0; // the next question goes to the provider
    const auto onClick = [](bool) { onVideoClick(); };
    if (type == AdType::RewardedVideo)
        ads->provider->showVideo(&lastCallback, onClick);
    else
        ads->provider->showInterstitial(&lastCallback, onClick);
}

// Each show has one result and at most one click.
void RewardedAds::lastCallback(bool success)
{
    // Emptied before it is called: a second report finds nothing to call, and canShow() no longer
    // counts this show as running.
    if (const auto callback = std::exchange(ads->fnLastCallback, {})) callback(success);
}

void RewardedAds::onVideoClick()
{
    if (const auto callback = std::exchange(ads->fnLastVideoClickCallback, {})) callback();
}

void RewardedAds::loadRewarded()
{
    if (canLoadRewarded()) ads->provider->loadRewarded();
}

void RewardedAds::loadInterstitial()
{
    if (canLoadInterstitial()) ads->provider->loadInterstitial();
}

Task<> RewardedAds::waitUntilFillRateAsync(AdType type, float maxWaitTime)
{
    type == AdType::RewardedVideo ? loadRewarded() : loadInterstitial();
    const double started = Clock::gameSeconds();
    while (!isAdAvailable(type)) {
        co_await delay(1000);
        // The time is checked after each delay of one second: with a limit of 2.5 it gives up
        // after the third, and the caller must ask again whether anything came.
        if (Clock::gameSeconds() - started >= maxWaitTime) co_return;
    }
}

Own<ILoadingTaskV2> RewardedAds::getInitLoadingTaskV2()
{
    return LoadingTaskV2::create("RewardedAds.performInit", &performInit);
}

Own<ILoadingTaskV2> RewardedAds::getInitAndWaitLoadingTask()
{
    return LoadingTaskV2::create("RewardedAds.init", &initAndWait);
}

Own<ILoadingTaskV2> RewardedAds::getRewardedLoadingTaskV2()
{
    return LoadingTaskV2::create("RewardedAds.loadRewarded", &loadRewarded);
}

Own<ILoadingTaskV2> RewardedAds::getInterstitialLoadingTaskV2()
{
    return LoadingTaskV2::create("RewardedAds.loadInterstitial", &loadInterstitial);
}

void RewardedAds::enableDebug()
{
    ads->provider->enableDebug();
}

std::string AppLovinMaxAbTests::getAbTestValue(const std::string& key)
{
    try {
        return UJavaMethodStorage::getMethod(
            "com/pemberlo/ads/AppLovinMaxAbTests", "getValue", UJavaMethodSignature::Type::StringString)
            .callString(key);
    } catch (...) {
        // The caller gets an empty text instead of the exception.
        logException(std::current_exception());
        return {};
    }
}

}
