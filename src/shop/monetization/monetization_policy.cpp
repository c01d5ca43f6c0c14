/*
 * Builds a policy from four sections of the remote configuration, with a fallback beside most of
 * the numbers.
 */
#include "shop/monetization/monetization_policy.h"

#include "backend/config/remote_config.h"

namespace quarrytide {

MonetizationPolicy MonetizationPolicy::fromRemoteConfig()
{
    constexpr auto BUBBLE = "bubble", ORDERS = "orders", DAILY_WHEEL = "dailyBonus", EXTRA_OBJECT = "extra_object";
    // Designated initializers must follow the order in which the struct declares its fields, so a
    // new field needs the same place in both. dailyBonusVideoSpins has no entry here and keeps its
    // initial 1. The fallbacks differ from the struct's own initial values: freeCellsForBubble
    // falls back to 5 here but is 0 in a policy built by default, so the two ways of getting a
    // policy aren't interchangeable.
    return {
        .bubbleRarityCostMultiplier = RemoteConfig::getFloat(BUBBLE, "bubbleRarityCostMultiplier", 1),
        .freeCellsForBubble = RemoteConfig::getInt(BUBBLE, "freeCellsForBubble", 5),
        .minLevelForBubbles = RemoteConfig::getInt(BUBBLE, "minLevelForBubbles", 3),
        .minLevelForExtraBubbles = RemoteConfig::getInt(BUBBLE, "minLevelForExtraBubbles", 5),
        .maxVideoBubblesPerDay = RemoteConfig::getInt(BUBBLE, "maxVideoBubblesPerDay", 1000),
        .maxVideoBubblesPerSession = RemoteConfig::getInt(BUBBLE, "maxVideoBubblesPerSession", 1000),
        .maxRewardedVideoBubbleRarity = RemoteConfig::getInt(BUBBLE, "maxRewardedVideoBubbleRarity", 60),
        .minRarityForBubble = RemoteConfig::getInt(BUBBLE, "minRarityForBubble", 5),
        .maxRarityForBubble = RemoteConfig::getInt(BUBBLE, "maxRarityForBubble", 50),
        .intervalBetweenBubbles = RemoteConfig::getInt(BUBBLE, "intervalBetweenBubbles", 3),
        .maxLevelDifferenceBubble = RemoteConfig::getInt(BUBBLE, "maxLevelDifferenceBubble", 1),
        .recipeRefreshCostCrystals = RemoteConfig::getIntEntryArray(ORDERS, "recipeRefresh"),
        .wheelSpinCostCrystals = RemoteConfig::getIntEntryArray(DAILY_WHEEL, "wheelSpinCost"),
        .dailyBonusDisabled = RemoteConfig::getBool(DAILY_WHEEL, "dailyBonusDisabled"),
        .extraObjectRarityCostMultiplier = RemoteConfig::getFloat(EXTRA_OBJECT, "extraObjectRarityCostMultiplier", 1),
        .extraObjectMinRarity = RemoteConfig::getInt(EXTRA_OBJECT, "extraObjectMinRarity", 100),
    };
}

}
