#pragma once

#include "economy/records/transaction_benefit.h"

#include <optional>

namespace quarrytide {

// The prizes of the day's five videos. They grow with the video's index, and each world has its own energy in them.
struct DailyVideoRewards {
    using PrizeSet = std::vector<TransactionBenefit>;

    // The remote configuration chooses one of two sets. They hold the same prizes for now.
    static int prizeSetIndex();
    static PrizeSet getLegacyPrizeSet(const std::string& tableId);
    static PrizeSet getNewPrizeSet(const std::string& tableId) { return getLegacyPrizeSet(tableId); }

    // Both have nothing for an index outside 0 to 4. The list repeats each item as often as the prize holds it.
    static std::optional<TransactionBenefit> getRewardsByIndex(int index, const std::string& tableId);
    static std::vector<const MergeItem*> getItemRewardsByIndex(int index, const std::string& tableId);
};

}
