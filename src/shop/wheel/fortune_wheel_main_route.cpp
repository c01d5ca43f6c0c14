/*
 * Runs the pop-up of the wheel from its opening to the prize. startRoute opens it and initButtons
 * connects the clicks; a free spin goes straight to handleSpin, while the video and crystals ways
 * first wait for their payment. handleSpin then has the manager draw and credit, and the pop-up
 * turn the wheel and show the result. The pop-up can vanish during a wait, so popUp is tested
 * again after each one before it is used.
 */
#include "shop/wheel/fortune_wheel_main_route.h"

#include "board/game/merge_game_runner.h"
#include "economy/rewards/crystals_payment.h"
#include "engine/core/waits.h"
#include "runtime/routes/routes_locker.h"
#include "services/ads/rewarded_video_manager.h"
#include "services/analytics/analytics_manager.h"
#include "shell/widgets/candy_button.h"
#include "shop/payments/held_counters.h"
#include "shop/wheel/daily_bonus_manager.h"
#include "shop/wheel/fortune_wheel_pop_up.h"
#include "shop/wheel/wheel.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

namespace {
constexpr auto crystalsSpinProductId = "fortune_spin_crystals";
}

Task<> FortuneWheelMainRoute::startRoute(Ref<MergeGameRunner> gameRunner)
{
    if (!gameRunner || !gameRunner->isOpen()) co_return;
    // The handlers of the buttons capture this, so the route has to outlive them. It is held here
    // until the wait for the pop-up is over.
    const auto route = make<FortuneWheelMainRoute>();
    co_await FortuneWheelPopUp::createPopUp(GameScene::activeScene(), gameRunner->worldIconStorage,
        [route](Ref<FortuneWheelPopUp> popUp) { route->initButtons(popUp); });
}

void FortuneWheelMainRoute::miniRoute(Ref<GameScene> scene, MiniRouteParams&)
{
    // Other scenes have no board and leave runner null, which ends the test below before anything
    // is read from it.
    const auto world = as<MergeWorldSceneBase>(scene);
    const Ref<MergeGameRunner> runner = world ? world->manager : nullptr;
    const DailyBonusManager& manager = DailyBonusManager::Instance();
    if (runner && manager.hasSpins(SpinCurrency::Free) && manager.canDailyBonusActive(runner->currentPlayerLevel()))
        scene->lockerRoutes->addPlanActionLastAsync(
            "FortuneWheelMainRoute_miniRoute_openPopUp", [runner] { return startRoute(runner); });
}

void FortuneWheelMainRoute::initButtons(Ref<FortuneWheelPopUp> opened)
{
    popUp = opened;
    // The wheel and the free button share one handler. Once the free spin is gone, canSpin turns a
    // click on the wheel into nothing.
    const auto spinForFree = [this] { forget(handleSpin(SpinCurrency::Free)); };
    popUp->fortuneWheel->signalOnWheelClick.AddListener(this, spinForFree);
    popUp->freeSpin->signalOnClick.AddListener(this, spinForFree);
    popUp->crystalsSpin->signalOnClick.AddListener(this, [this] { forget(spinForCrystals()); });
    popUp->videoSpin->signalOnClick.AddListener(this, [this] { forget(spinForRv()); });
    // The update flies the prize to its place and then offers the next spin. A click during an
    // animation is dropped.
    popUp->getReward->signalOnClick.AddListener(this, [this] {
        if (!popUp->isAnimationRunning) forget(popUp->update());
    });
}

// It is asked again after each wait, so that nobody pays for a wheel that has closed or is turning already.
bool FortuneWheelMainRoute::canSpin(SpinCurrency currency) const
{
    return popUp && !popUp->hideStarted() && !popUp->isAnimationRunning
        && DailyBonusManager::Instance().hasSpins(currency);
}

Task<> FortuneWheelMainRoute::spinForRv()
{
    // Asked beforehand so that no video is shown for a spin that can't be had. A video that ends
    // without success leaves the spin uncounted.
    if (!canSpin(SpinCurrency::Video)) co_return;
    const auto referer =
        GameRewardedVideo::createReferer(VideoAdReferrer::BubbleRv, DailyBonusManager::getInGameEventInfo());
    if (co_await GameRewardedVideo::Viewer().showVideoAndLoadNextRoute(referer))
        co_await handleSpin(SpinCurrency::Video);
}

Task<> FortuneWheelMainRoute::spinForCrystals()
{
    // While the player is in the crystals shop, midnight may bring a free spin.
    const auto isOffered = [this] {
        return canSpin(SpinCurrency::Crystals) && !DailyBonusManager::Instance().hasSpins(SpinCurrency::Free);
    };
    if (!isOffered()) co_return;
    const CrystalsPayment price{DailyBonusManager::Instance().getSpinCostCrystals(),
        {RefererCategory::FortuneWheel, crystalsSpinProductId}, DailyBonusManager::getInGameEventInfo()};
    // The test goes along with the price, so that the payment can ask it again, and handleSpin
    // makes its own check after that.
    if (co_await CrystalsPayment::pay(price, isOffered)) co_await handleSpin(SpinCurrency::Crystals);
}

// The prize is credited together with the price, so that nothing that ends the game while the wheel turns can lose it.
Task<> FortuneWheelMainRoute::handleSpin(SpinCurrency currency)
{
    if (!canSpin(currency)) co_return;
    DailyBonusManager& manager = DailyBonusManager::Instance();
    manager.refreshNextSector();
    // The number is kept for the display after the wait, so that a later change of the manager's
    // public nextSector can't make the prize shown differ from the one credited.
    const int sector = manager.nextSector;
    // The wheel needs its target before it starts turning.
    popUp->fortuneWheel->category = sector;
    popUp->activateButtons(false);
    {
        const HeldCounters counters(popUp->parentScene()); // They would tell the prize beforehand.
        const Task<> turn = popUp->startWheel(); // While it turns, the pop-up offers no other spin.
        // Crediting raises onSpinsChanged. The turn has set isAnimationRunning by then, so the
        // pop-up leaves its buttons and title alone. The block ends after the turn, which releases
        // the counters before the prize is shown.
        manager.giveNextReward(currency);
        co_await turn;
    }
    if (!popUp) co_return;

    popUp->showReward(sector, currency == SpinCurrency::Crystals);
    // The end of the turn has cleared this flag. Setting it once more makes the claim button and
    // closing wait for the short delay, so a hasty click can't skip the prize.
    popUp->isAnimationRunning = true;
    co_await delay(100);
    if (!popUp) co_return;
    popUp->activateButtons(true);
    popUp->fortuneWheel->setEnabled(true);
    popUp->isAnimationRunning = false;
}

}
