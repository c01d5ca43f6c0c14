/*
 * Lists the counters together with the keys under which they are stored; the same list serves
 * reading and writing, so a renamed key would leave values already stored under the old one
 * unread.
 */
#include "services/records/accumulated_user_info.h"

namespace quarrytide {

void AccumulatedUserInfo::fields(Fields& f)
{
    f("mergedItems", mergedItems);
    f("producedItems", producedItems);
    f("speedUps", speedUps);
    f("itemsSold", itemsSold);
    f("itemsSellUndo", itemsSellUndo);
    f("dailyBonusSpins", dailyBonusSpins);
    f("dialogsSkipped", dialogsSkipped);
    f("lastLevelUp", lastLevelUp);
    f("coinsSpent", coinsSpent);
    f("crystalsSpent", crystalsSpent);
    f("coinsEarned", coinsEarned);
    f("crystalsEarned", crystalsEarned);
    f("energySpent", energySpent);
    // Stored along with the time of the last video, without which nobody could tell after loading
    // which day the count belongs to.
    f("rewardedVideosToday", rewardedVideosToday);
    f("lastRewardedVideo", lastRewardedVideo);
    f("infoButtonClicks", infoButtonClicks);
    f("experienceOverflowTime", experienceOverflowTime);
    f("experienceOverflowLevel", experienceOverflowLevel);
    f("todayMonetizationStatus", todayMonetizationStatus);
}

}
