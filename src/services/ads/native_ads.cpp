/*
 * Answers the game's advertisement calls, which arrive over the native bridge, by passing them to
 * the device's Ads. Commands come as JSON parcels and are told apart by their method name, while
 * questions about availability are answered directly. A show replies later through the callback
 * numbers that its parcel carried.
 */
#include "data/json/json.h"
#include "engine/core/log.h"
#include "engine/device/ads.h"
#include "services/bridge/native_classes.h"
#include "services/bridge/sdk_callbacks.h"

namespace quarrytide {

namespace {
// Answers once whatever happens: the game has stopped its sound and offers no other video until then.
Task<> showNativeAd(AdKind kind, int callback, int videoClick)
{
    JSONObject result;
    try {
        // The first click is passed on and later ones are dropped, however often the advertisement
        // reports them.
        const auto clicked = [videoClick, told = false]() mutable {
            if (!std::exchange(told, true)) SdkCallbacks::reply(videoClick, JSONObject());
        };
        const bool success = co_await Ads::current().show(kind, clicked);
        result.set("success", success);
    } catch (...) {
        // A failure in the show is logged and answered as not watched, so the game isn't left
        // waiting.
        logException(std::current_exception());
        result.set("success", false);
    }
    SdkCallbacks::reply(callback, result);
}

void onAdsParcel(const std::string& text)
{
    const auto parcel = JSONObject(text).read<SdkParcel>();
    // A parcel without a name matches none of the methods below and does nothing.
    const std::string method = parcel.methodName.value_or("");
    const auto show = [&](AdKind kind) {
        forget(showNativeAd(kind, parcel.arguments.getInt("callback"), parcel.arguments.getInt("videoClick")));
    };
    if (method == "init") forget(Ads::current().setUp(parcel.arguments ? parcel.arguments.ToString() : ""));
    if (method == "loadRewarded") Ads::current().load(AdKind::RewardedVideo);
    if (method == "loadInterstitial") Ads::current().load(AdKind::Interstitial);
    if (method == "showVideo") show(AdKind::RewardedVideo);
    if (method == "showInterstitial") show(AdKind::Interstitial);
    if (method == "enableDebug") Ads::current().showDebugScreen();
}
}

void addNativeAds()
{
    constexpr auto path = "com/pemberlo/ads/RewardedAds";
    NativeBridge::add(path, "onEngineParcel", &onAdsParcel);
    NativeBridge::add(path, "isVideoAvailable", [] { return Ads::current().isAvailable(AdKind::RewardedVideo); });
    NativeBridge::add(path, "isInterstitialAvailable", [] { return Ads::current().isAvailable(AdKind::Interstitial); });
    NativeBridge::add("com/pemberlo/ads/AppLovinMaxAbTests", "getValue",
        [](const std::string& key) { return Ads::current().abTestValues[key]; });
}

}
