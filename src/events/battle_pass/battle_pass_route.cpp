/*
 * Queues one run in the scene's locker routes and, when its turn comes, acts on the first case
 * that applies: a new pass, a waiting reward, the end of the pass, or the automatic showing.
 * Handing out a reward can lead to another run by way of goOnIfDue. The end of a pass leads
 * straight on to the start of the next within the same run.
 */
#include "events/battle_pass/battle_pass_route.h"

#include "board/game/merge_game_runner.h"
#include "engine/core/waits.h"
#include "events/battle_pass/battle_pass_gift_route.h"
#include "events/battle_pass/battle_pass_manager.h"
#include "events/battle_pass/i_battle_pass_event.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

void BattlePassRoute::miniRoute(Ref<GameScene> scene, MiniRouteParams&)
{
    const auto world = as<MergeWorldSceneBase>(scene);
    if (!world || !world->manager) return;
    // A pass that ended while the player was away has asked already. A second run would show its successor twice.
    if (world->lockerRoutes->isPlanned(BattlePassManager::SCENE_ROUTE)) return;
    world->lockerRoutes->addPlanActionLastAsync("BattlePassRoute_miniRoute_displayChildRoutes",
        [gameRunner = Ref<MergeGameRunner>(world->manager)] { return showChildRoutes(gameRunner); });
}

Task<> BattlePassRoute::showChildRoutes(Ref<MergeGameRunner> gameRunner)
{
    // Tested when the queued action runs and not when it is queued, since the board may have
    // closed in between.
    const bool canShow = BattlePassManager::isFeatureEnabled() && gameRunner && gameRunner->isOpen();
    return canShow ? displayChildRoutes(gameRunner) : finishedTask();
}

Task<> BattlePassRoute::displayChildRoutes(Ref<MergeGameRunner> gameRunner)
{
    BattlePassManager& manager = BattlePassManager::Instance();
    // A pass that has just started but is still charging makes startNewEvent return false, so the
    // second test is what stops the run for it.
    if (co_await startNewEvent(gameRunner) || !manager.isBattlePassCharged()) co_return;

    const auto event = manager.activeBattlePass;
    // Rewards come before the end, so a pass that has run out still hands over what was reached
    // before finishEvent stops it.
    if (event->additionalRewardAvailable()) {
        // Awaiting goOnIfDue here would keep this run alive while it asks for the next one.
        if (co_await BattlePassGiftRoute::giveAdditionalPrize(event, gameRunner)) forget(goOnIfDue());
    } else if (manager.isBattlePassEnded()) {
        co_await finishEvent(gameRunner);
    } else if (manager.shouldAutoShow()) {
        co_await event->startBattlePassRoute(MergeBattlePassRoutePlacement::OnSceneOpen, gameRunner);
    }
}

// The scene refuses a request while the last one still runs.
Task<> BattlePassRoute::goOnIfDue()
{
    co_await nextFrame();
    BattlePassManager& manager = BattlePassManager::Instance();
    if (manager.getNextAdditionalReward() >= 0 || manager.isBattlePassEnded()) manager.requestSceneRoute();
}

Task<bool> BattlePassRoute::startNewEvent(Ref<MergeGameRunner> gameRunner)
{
    BattlePassManager& manager = BattlePassManager::Instance();
    const auto event = manager.startNewBattlePass();
    if (!event || !manager.isBattlePassCharged()) co_return false;
    co_await event->startBattlePassRoute(MergeBattlePassRoutePlacement::OnEventStart, gameRunner);
    co_return true;
}

// A pass whose last pop-up is cut short stays as it is, so that the next scene can still hand out its rewards.
Task<> BattlePassRoute::finishEvent(Ref<MergeGameRunner> gameRunner)
{
    BattlePassManager& manager = BattlePassManager::Instance();
    // A pass with 0 points ends without a pop-up.
    if (manager.currentProgress() > 0) {
        const auto event = manager.activeBattlePass;
        if (!co_await event->startBattlePassRoute(MergeBattlePassRoutePlacement::OnTimeUp, gameRunner)) co_return;
    }
    // The pass may have been stopped while the pop-up was awaited, so it is tested again.
    if (manager.isBattlePassActive()) manager.stopActiveBattlePass();
    co_await startNewEvent(gameRunner);
}

}
