#pragma once

#include "engine/core/task.h"

namespace quarrytide {

class IBattlePassEvent;
class MergeGameRunner;
struct StageAdditionalPrizeParams;
struct TransactionBenefit;

// Hands out the rewards of stages.
struct BattlePassGiftRoute {
    // Shows each additional reward that is due, and credits it when its pop-up has closed. The result is false when
    // the board went away first; what is still due then waits for the next scene. At least one must be due.
    static Task<bool> giveAdditionalPrize(Own<IBattlePassEvent> event, Ref<MergeGameRunner> gameRunner);

    static void givePrize(const TransactionBenefit& benefit, int stage, bool isRoyal); // A reward of one track.

private:
    static Task<bool> confirmAndCheckNext(
        Own<IBattlePassEvent> event, Ref<MergeGameRunner> gameRunner, const StageAdditionalPrizeParams& params);
};

}
