#include "popups/levels/level_up_pop_up_now_route.h"

#include "board/game/merge_game_runner.h"
#include "economy/rewards/currency_prize_logic.h"
#include "runtime/subjects/subject_extensions.h"
#include "shell/widgets/consumable_auto_update.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/feedback/i_consumable_prize_destination.h"

#include <deque>

namespace quarrytide {

namespace {
// Keeps a level's rewards off their counters until they have flown there. They are credited in the frame of the
// level-up, long before the tap that sends them off.
class HeldRewards final : public virtual Object {
public:
    HeldRewards(const TransactionBenefit& rewards, const Ref<IScenePrizeDestinations>& scene)
    {
        for (const CurrencyPrizeInfo& prize : CurrencyPrizeLogic::getCurrencyPrizes(rewards)) {
            const auto destination = CurrencyPrizeLogic::getDefaultDestination(scene, prize.currency);
            if (destination && destination->autoUpdate()) counters.push_back(destination->autoUpdate());
        }
        for (const auto& counter : counters) counter->enableAnimationMode();
    }
    ~HeldRewards() override
    {
        if (PerRunBase::ending()) return;
        for (const auto& counter : counters)
            if (counter) counter->disableAnimationMode();
    }

private:
    std::vector<Ref<IConsumableAutoUpdate>> counters;
};

struct LevelUp final : public virtual Object {
    LevelUpPopUp::Params params;
    Own<HeldRewards> heldRewards;
};
PerRun<std::deque<Own<LevelUp>>> waitingLevelUps;

// Each level-up is planned before all that waits, earlier level-ups included. The player still sees them in order.
Task<> openOldestPopUp()
{
    const auto levelUp = waitingLevelUps->front();
    waitingLevelUps->pop_front();
    const auto heldUntilTheEnd = std::exchange(levelUp->heldRewards, nullptr);
    co_await LevelUpPopUp::createPopUp(levelUp->params);
}

// A lesson may keep the pop-up waiting while the player goes on to earn and spend. The counters must tell of that.
bool opensSoon(const GameScene& scene)
{
    return !scene.lockerRoutes->isBlockedPlanedList() || scene.isPopUpOpen.value();
}
}

void LevelUpPopUpNowRoute::startRoute(LevelUpPopUp::Params args)
{
    const Ref<GameScene> scene = GameScene::activeScene();
    const auto runner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    const auto waiting = make<LevelUp>();
    waiting->params = std::move(args);
    waiting->params.worldIconStorage = runner ? runner->worldIconStorage : nullptr;
    if (opensSoon(*scene))
        waiting->heldRewards = make<HeldRewards>(waiting->params.prizes, as<IScenePrizeDestinations>(scene));
    waitingLevelUps->push_back(waiting);

    scene->context->registerSubscription([waiting] { std::erase(*waitingLevelUps, waiting); });
    scene->lockerRoutes->addPlanActionFirstAsync(
        "LevelUpPopUpNowRoute_openPopUp", &openOldestPopUp, SubjectExtensions::getCancellationToken(scene->context));
}

}
