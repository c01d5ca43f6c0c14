/*
 * Shows the due additional rewards one pop-up at a time, giveAdditionalPrize() and
 * confirmAndCheckNext() calling each other until none is left or the board is gone.
 */
#include "events/battle_pass/battle_pass_gift_route.h"

#include "board/game/merge_game_runner.h"
#include "events/battle_pass/battle_pass_manager.h"
#include "events/battle_pass/i_battle_pass_event.h"
#include "events/battle_pass/stage_additional_reward_route.h"

namespace quarrytide {

Task<bool> BattlePassGiftRoute::giveAdditionalPrize(Own<IBattlePassEvent> event, Ref<MergeGameRunner> gameRunner)
{
    const StageAdditionalPrizeParams params = event->getAdditionalRewardParams(*gameRunner).value();
    const bool hasClosed = co_await StageAdditionalRewardRoute::startRoute(params);
    // The board may have gone while the pop-up was open. Nothing is claimed then, so the reward
    // stays due.
    if (!hasClosed || !gameRunner || !gameRunner->isOpen()) co_return false;
    co_return co_await confirmAndCheckNext(event, gameRunner, params);
}

Task<bool> BattlePassGiftRoute::confirmAndCheckNext(
    Own<IBattlePassEvent> event, Ref<MergeGameRunner> gameRunner, const StageAdditionalPrizeParams& params)
{
    // The claim must come before the check: it records the stage as the last one credited.
    event->connectedManager()->claimAdditional(params.currentStage, params.benefit);
    return event->additionalRewardAvailable() ? giveAdditionalPrize(event, gameRunner) : finishedTask(true);
}

void BattlePassGiftRoute::givePrize(const TransactionBenefit& benefit, int stage, bool isRoyal)
{
    BattlePassManager::Instance().givePrize(benefit, stage, isRoyal);
}

}
