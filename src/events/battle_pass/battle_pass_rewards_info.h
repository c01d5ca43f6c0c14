#pragma once

#include "economy/records/transaction_benefit.h"

#include <optional>

namespace quarrytide {

// One stage of a battle pass.
struct BattlePassRewardsInfo {
    int pointsRequired = 0;
    TransactionBenefit additionalReward; // The player gets it without asking, as soon as the stage is reached.
    std::optional<TransactionBenefit> rewardPassFree, rewardPassRoyal;
    int stage = 0; // The position in the prize list, counted from 0.
};

}
