#pragma once

#include "board/model/merge_monetization_status.h"

namespace quarrytide {

// What the player has done so far, as analytics and the monetization policy count it.
struct AccumulatedUserInfo : JSONSupport {
    int mergedItems = 0;
    int producedItems = 0;
    int speedUps = 0;
    int rewardedVideosToday = 0; // on the day of lastRewardedVideo
    BackendTime lastRewardedVideo;
    int itemsSold = 0;
    int itemsSellUndo = 0;
    int dailyBonusSpins = 0;
    int dialogsSkipped = 0;
    BackendTime lastLevelUp;
    int coinsSpent = 0;
    int crystalsSpent = 0;
    int coinsEarned = 0;
    int crystalsEarned = 0;
    int energySpent = 0;
    int infoButtonClicks = 0;
    BackendTime experienceOverflowTime;
    int experienceOverflowLevel = 0;
    Own<MergeMonetizationStatus> todayMonetizationStatus = make<MergeMonetizationStatus>();

    void fields(Fields& f) override;
};

}
