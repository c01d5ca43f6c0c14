#pragma once

#include "data/loading/loading_task_v2.h"
#include "services/ads/rewarded_ads_provider.h"

#include <memory>

namespace quarrytide {

enum class AdType { RewardedVideo = 1, Interstitial = 2 };

// Shows advertisements, one at a time, with the game's sound off. The result comes once, in a later frame; only a
// request that can't be met is answered false at once. Nothing here throws.
class RewardedAds {
public:
    using Callback = std::function<void(bool)>; // true when it was shown to its end
    static constexpr double MAX_SUCCESS_AVAILABILITY = 5; // seconds for which a "yes, there is one" holds

    static void setConfig(const JSONObject& config); // starts the provider when a kind is switched on
    static void performInit();
    static Task<> initAndWait();

    static bool isRewardedVideoEnabled();
    static void setRewardedVideoEnabled(bool enabled);
    static bool isInterstitialEnabled();
    static void setInterstitialEnabled(bool enabled);

    static bool canShowRewarded() { return canShow(AdType::RewardedVideo); }
    static bool canShowInterstitial() { return canShow(AdType::Interstitial); }
    static void showVideo(Callback callback, std::function<void()> onVideoClick);
    static void showInterstitial(Callback callback, std::function<void()> onVideoClick);
    static Task<bool> showInterstitialAsync(std::function<void()> onVideoClick);

    static void loadRewarded();
    static void loadInterstitial();
    // Asks for one and looks each second, until there is one or the time, in seconds, is over.
    static Task<> waitUntilFillRateAsync(AdType type, float maxWaitTime);

    static Own<ILoadingTaskV2> getInitLoadingTaskV2();
    static Own<ILoadingTaskV2> getInitAndWaitLoadingTask();
    static Own<ILoadingTaskV2> getRewardedLoadingTaskV2();
    static Own<ILoadingTaskV2> getInterstitialLoadingTaskV2();

    static bool hasConsentFlow() { return false; } // the game asks for the player's consent itself
    static void enableDebug();

private:
    static bool isEnabled(AdType type);
    static bool isAdAvailable(AdType type);
    static bool canShow(AdType type);
    static bool canLoad(AdType type);
    static bool canLoadRewarded() { return canLoad(AdType::RewardedVideo); }
    static bool canLoadInterstitial() { return canLoad(AdType::Interstitial); }
    static void showAd(AdType type, Callback callback, std::function<void()> onClick);
    static void providerShow(AdType type);
    static void lastCallback(bool success);
    static void onVideoClick();
};

// The variants into which the advertisement service has put this player for its own tests.
struct AppLovinMaxAbTests {
    static std::string getAbTestValue(const std::string& key); // empty without a test of that name
};

}
