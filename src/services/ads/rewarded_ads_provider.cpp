/*
 * Carries show, load and availability requests to the Java class named in adsClass. Commands go
 * out as parcels, while the two availability questions call a Java method directly and get a bool
 * back. A show registers two callbacks and sends their numbers along, so that the reply can find
 * its way back by number.
 */
#include "services/ads/rewarded_ads_provider.h"

#include "engine/core/log.h"
#include "services/bridge/sdk_callbacks.h"
#include "services/bridge/u_java_method_storage.h"

namespace quarrytide {

namespace {
constexpr auto adsClass = "com/pemberlo/ads/RewardedAds";

void sendToAds(const std::string& method, const JSONObject& arguments = nullptr)
{
    SdkParcelAndroid::sendParcel(adsClass, "onEngineParcel", SdkParcel(method, arguments));
}

bool askAds(const std::string& method)
{
    // A Java call that throws is logged and counts as "none available", so the caller sees no
    // exception.
    try {
        return UJavaMethodStorage::getMethod(adsClass, method, UJavaMethodSignature::Type::Bool).callBool();
    } catch (...) {
        logException(std::current_exception());
        return false;
    }
}
}

void RewardedAdsAndroidProvider::show(const std::string& method, Callback callback, Callback onVideoClick)
{
    // The numbers of the previous show are given up only here, when the next one starts.
    for (const int id : std::exchange(pendingCallbacks, {})) SdkCallbacks::unregisterCallback(id);

    const int result = SdkCallbacks::registerCallback([callback = std::move(callback)](const SdkParcel& reply) {
        // A reply without arguments counts as not watched to the end.
        callback(reply.arguments && reply.arguments.getBool("success"));
    });
    const int click = SdkCallbacks::registerCallback(
        [onVideoClick = std::move(onVideoClick)](const SdkParcel&) { onVideoClick(true); });
    pendingCallbacks = {result, click};

    JSONObject arguments;
    arguments.set("callback", result);
    arguments.set("videoClick", click);
    sendToAds(method, arguments);
}

void RewardedAdsAndroidProvider::showVideo(Callback callback, Callback onVideoClick)
{
    show("showVideo", std::move(callback), std::move(onVideoClick));
}

void RewardedAdsAndroidProvider::showInterstitial(Callback callback, Callback onVideoClick)
{
    show("showInterstitial", std::move(callback), std::move(onVideoClick));
}

bool RewardedAdsAndroidProvider::isVideoAvailable()
{
    return askAds("isVideoAvailable");
}

bool RewardedAdsAndroidProvider::isInterstitialAvailable()
{
    return askAds("isInterstitialAvailable");
}

void RewardedAdsAndroidProvider::loadInterstitial()
{
    sendToAds("loadInterstitial");
}

void RewardedAdsAndroidProvider::loadRewarded()
{
    sendToAds("loadRewarded");
}

void RewardedAdsAndroidProvider::init(const JSONObject& arguments, const std::function<void()>& callback)
{
    sendToAds("init", arguments);
    // Runs as soon as the parcel has been handed over, so it doesn't mean that the Java side has
    // finished its start.
    callback();
}

void RewardedAdsAndroidProvider::enableDebug()
{
    sendToAds("enableDebug");
}

}
