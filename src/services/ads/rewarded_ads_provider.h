#pragma once

#include "data/json/json.h"

#include <functional>
#include <set>

namespace quarrytide {

// What shows the advertisements. It answers each show once.
class IRewardedAdsProvider {
public:
    using Callback = std::function<void(bool)>;
    virtual ~IRewardedAdsProvider() = default;
    virtual void showVideo(Callback callback, Callback onVideoClick) = 0; // the result, and true on a click
    virtual bool isVideoAvailable() = 0;
    virtual void showInterstitial(Callback callback, Callback onVideoClick) = 0;
    virtual void loadInterstitial() = 0;
    virtual void loadRewarded() = 0;
    virtual bool isInterstitialAvailable() = 0;
    virtual void init(const JSONObject& arguments, const std::function<void()>& callback) = 0;
    virtual void enableDebug() = 0;
};

// Speaks to the native class by parcels.
class RewardedAdsAndroidProvider final : public IRewardedAdsProvider {
public:
    void showVideo(Callback callback, Callback onVideoClick) override;
    bool isVideoAvailable() override;
    void showInterstitial(Callback callback, Callback onVideoClick) override;
    void loadInterstitial() override;
    void loadRewarded() override;
    bool isInterstitialAvailable() override;
    void init(const JSONObject& arguments, const std::function<void()>& callback) override;
    void enableDebug() override;

private:
    void show(const std::string& method, Callback callback, Callback onVideoClick);
    std::set<int> pendingCallbacks; // of the last show
};

}
