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
// level-up, but the window may have to wait for a lesson or for the window of an earlier level. Until it opens, the
// counters go on telling what else the player earns and spends.
class HeldRewards final : public virtual Object {
public:
    HeldRewards(const TransactionBenefit& rewards, const Ref<IScenePrizeDestinations>& scene)
    {
        using enum PaymentCurrency;
        for (const PaymentCurrency currency : {Crystals, Coins, Energy}) {
            const auto destination = CurrencyPrizeLogic::getDefaultDestination(scene, currency);
            if (!destination || !destination->autoUpdate()) continue;
            const int amount = static_cast<int>(CurrencyPrizeLogic::getAmount(currency, rewards));
            held.push_back({destination->autoUpdate(), amount});
            destination->autoUpdate()->holdBack(amount);
        }
    }
    ~HeldRewards() override
    {
        if (PerRunBase::ending()) return;
        for (const auto& [counter, amount] : held)
            if (counter) leftToFlights ? counter->disableAnimationMode() : counter->letGo(amount);
    }

    // From now on only flights move the counters.
    void leaveToFlights()
    {
        leftToFlights = true;
        for (const auto& [counter, amount] : held) {
            counter->enableAnimationMode();
            counter->letGo(amount);
        }
    }

private:
    struct Held {
        Ref<IConsumableAutoUpdate> counter;
        int amount;
    };
    std::vector<Held> held;
    bool leftToFlights = false;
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
    const auto heldRewards = std::exchange(levelUp->heldRewards, nullptr);
    // This may run before the rewards are credited, but the window opens later.
    co_await LevelUpPopUp::createPopUp(
        levelUp->params, [held = Ref<HeldRewards>(heldRewards)](const auto&) { held->leaveToFlights(); });
}
}

void LevelUpPopUpNowRoute::startRoute(LevelUpPopUp::Params args)
{
    const Ref<GameScene> scene = GameScene::activeScene();
    const auto runner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    const auto waiting = make<LevelUp>();
    waiting->params = std::move(args);
    waiting->params.worldIconStorage = runner ? runner->worldIconStorage : nullptr;
    waiting->heldRewards = make<HeldRewards>(waiting->params.prizes, as<IScenePrizeDestinations>(scene));
    waitingLevelUps->push_back(waiting);

    scene->context->registerSubscription([waiting] { std::erase(*waitingLevelUps, waiting); });
    scene->lockerRoutes->addPlanActionFirstAsync(
        "LevelUpPopUpNowRoute_openPopUp", &openOldestPopUp, SubjectExtensions::getCancellationToken(scene->context));
}

}
