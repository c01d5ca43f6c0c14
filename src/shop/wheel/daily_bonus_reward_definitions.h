#pragma once

#include <optional>

namespace quarrytide {

struct MergeProducedItems;
struct TransactionBenefit;

// What the sectors of the fortune wheel pay, and how often each wins.
struct DailyBonusRewardDefinitions {
    static constexpr int SECTORS = 8;

    static MergeProducedItems getWeightedRewards(); // The level of a drawn item is the number of its sector.
    static std::optional<TransactionBenefit> getRewardForLevel(int level); // None where there is no such sector.
};

}
