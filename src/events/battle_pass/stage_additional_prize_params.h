#pragma once

#include "economy/records/transaction_benefit.h"

namespace quarrytide {

class WorldIconStorage;

// The additional reward of a stage that was reached, for the pop-up that announces it.
struct StageAdditionalPrizeParams {
    int currentStage = 0; // Counted from 0.
    int maxStage = 10; // The number of stages.
    TransactionBenefit benefit;
    Own<WorldIconStorage> worldIconStorage;
};

}
