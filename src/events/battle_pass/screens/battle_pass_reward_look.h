#pragma once

#include <optional>
#include <string>

namespace quarrytide {

struct MergeItem;
struct TransactionBenefit;

// How a reward of a track is shown: one item with a caption.
struct BattlePassRewardLook {
    const MergeItem* item = nullptr;
    std::string caption; // The count, or for unlimited energy the duration.

    static std::optional<BattlePassRewardLook> of(const TransactionBenefit& reward); // None for any other reward.
};

}
