#pragma once

#include "backend/config/trellis_analytics.h"
#include "economy/records/transaction_benefit.h"
#include "engine/core/enum_name.h"

namespace quarrytide {

struct InGameEventInfo;

enum class VideoAdAnalyticsEvent { ImpressionInfo = 0, Click = 1, Finish = 2, Cancel = 3, Start = 4 };

// The places in the game that offer a video.
enum class VideoAdReferrer {
    AdPurchase = 0,
    DailyBonus = 1,
    SkipTime = 2,
    RefreshOrderRecipe = 3,
    BubbleRv = 4,
    DailyVideo = 5,
    FlyRvBonus = 6,
    VipAccount = 7
};

// What the game tells analytics of each video. Both may be none.
struct VideoAdAnalyticsExtra {
    Own<InGameEventInfo> currentEvent; // the live event or the board in which it was watched
    Own<TransactionBenefit> benefit;
};

// One for each request, filled as the video goes on.
struct RewardedVideoAnalyticsParameters {
    TrellisAnalyticsReferrer referrer;
    std::string productId;
    int productQuantity = 0;
    int totalWatchedVideos = 0; // with this one
    bool isSuccess = false;
    int timeHasPassedSeconds = 0; // from the request to the result
    bool fillRate = false; // the next video was ready by then
    VideoAdAnalyticsExtra extra;

    static Own<RewardedVideoAnalyticsParameters> create(
        VideoAdReferrer placement, std::string extraId, VideoAdAnalyticsExtra extra)
    {
        const auto parameters = make<RewardedVideoAnalyticsParameters>();
        parameters->referrer = {enumName(placement), std::move(extraId)};
        parameters->extra = std::move(extra);
        return parameters;
    }
};

struct InterstitialVideoAnalyticsParameters {
    TrellisAnalyticsReferrer referrer;
    int totalWatchedVideos = 0;
    VideoAdAnalyticsExtra extra;

    static Own<InterstitialVideoAnalyticsParameters> create(VideoAdReferrer placement, VideoAdAnalyticsExtra extra)
    {
        const auto parameters = make<InterstitialVideoAnalyticsParameters>();
        parameters->referrer = {enumName(placement), {}};
        parameters->extra = std::move(extra);
        return parameters;
    }
};

class IRewardedVideoAnalytics : public virtual Object {
public:
    virtual void logRewardedVideo(VideoAdAnalyticsEvent event, const RewardedVideoAnalyticsParameters& parameters) = 0;
};

class IInterstitialVideoAnalytics : public virtual Object {
public:
    virtual void logInterstitialVideo(
        VideoAdAnalyticsEvent event, const InterstitialVideoAnalyticsParameters& parameters) = 0;
};

}
