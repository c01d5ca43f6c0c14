/*
 * Gathers the level thresholds as compile-time constants, with no state or logic. Some names speak
 * of the next level and others of a plain level; both are bare ints, so the code that compares
 * them has to pick the matching one.
 */
#pragma once

namespace quarrytide {

// The player levels at which things begin.
struct GameStory {
    static constexpr int ShowArrowOnLevelPopUpUntilLevel = 5;
    static constexpr int ShowArrowOverNextLevelIcon = 5;
    static constexpr int Rate_PopUp_MinLevel = 15;
    static constexpr int Invite_Friends_PopUp_MinLevel = 14;
    static constexpr int LikeMe_MinNextLevel = 12;
    static constexpr int LikeMe_MinNextLevel_Second = 18;
    static constexpr int Tutorial_DailyBonus = 9;
    static constexpr int AskPushPermissions = 4;
    static constexpr int NEW_STARTER_PACK_LEVEL = 5;
    static constexpr int VIP_LEVEL = 5;
    static constexpr int WeekendSale_Sticker_MinNextLevel = 12;
    static constexpr int ALLOW_SALE_NEXT_LEVEL = 6;
    static constexpr int FIRST_BATTLE_PASS_MIN_LEVEL = 6;
    static constexpr int PIGGY_EVENT_MIN_NEXT_LEVEL = 13;
    static constexpr int MIN_LEVEL_FOR_FB_LOGIN = 3;
    // The highest of the other thresholds is 18, so this one holds back what it guards for far
    // longer.
    static constexpr int INTERSTITIAL_MIN_LEVEL = 1000;
    static constexpr int PIGGY_EVENT_MIN_XP_LEVEL = 5;
    static constexpr int DAILY_OBJECTIVES_MIN_LEVEL = 6;
    static constexpr int FORTUNE_WHEEL_MIN_LEVEL = 5;
};

}
