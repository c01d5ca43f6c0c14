#pragma once

#include <vector>

namespace quarrytide {

// The limits and prices of bubbles, extra objects, the wheel and new recipes. The backend tunes them.
struct MonetizationPolicy {
    int dailyBonusVideoSpins = 1;

    float bubbleRarityCostMultiplier = 1;
    int freeCellsForBubble = 0;
    int minLevelForBubbles = 0;
    int minLevelForExtraBubbles = 0;
    int maxVideoBubblesPerDay = 0;
    int maxVideoBubblesPerSession = 1;
    int maxRewardedVideoBubbleRarity = 0;
    int minRarityForBubble = 1;
    int maxRarityForBubble = 20;
    int intervalBetweenBubbles = 1;
    int maxLevelDifferenceBubble = 1;

    std::vector<int> recipeRefreshCostCrystals;
    std::vector<int> wheelSpinCostCrystals;
    bool dailyBonusDisabled = false;

    float extraObjectRarityCostMultiplier = 1;
    int extraObjectMinRarity = 2;

    static MonetizationPolicy fromRemoteConfig();
};

}
