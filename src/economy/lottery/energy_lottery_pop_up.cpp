/*
 * Carries one pick from the click to the payment. init() gives each cell its index as id and
 * routes its click to claimReward(). That draws the amount, waits for the cell's animation, and
 * only then lets payOut() store the claim and add the energy. From the click on, canBeClosed keeps
 * tryToClose() from closing the pop-up midway.
 */
#include "economy/lottery/energy_lottery_pop_up.h"

#include "board/controllers/i_energy_controller.h"
#include "board/game/merge_game_runner.h"
#include "data/translations/translation.h"
#include "economy/lottery/energy_lottery_manager.h"
#include "economy/lottery/lottery_prize_widget.h"
#include "engine/ui/panel.h"
#include "runtime/util/u_random.h"
#include "tutorials/framework/tutorial_manager.h"

namespace quarrytide {

Task<bool> EnergyLotteryPopUp::createPopUp(Ref<GameScene> parent, Ref<MergeGameRunner> gameRunner,
    CallbackSuccess resultCall, Fill<EnergyLotteryPopUp> callback)
{
    return show<EnergyLotteryPopUp>(parent, initThen(callback, gameRunner, resultCall));
}

void EnergyLotteryPopUp::init(Ref<MergeGameRunner> runner, CallbackSuccess resultCall)
{
    gameRunner = runner;
    onFinish = std::move(resultCall);
    setTitle(Translation::_("A Wonderful Lottery!"));
    contentPanel->depth = myDepth + 1;
    rewardsPanel->depth = myDepth + 2;

    for (int cellId = 0; const auto& cell : prizeWidgets) {
        cell->init(cellId++, runner->currentTableId());
        cell->onRewardClicked.AddListener(this, [this](int picked) { forget(claimReward(picked)); });
    }
}

int EnergyLotteryPopUp::getRandomReward() const
{
    // The tutorial's prize is fixed and ignores what has been won before.
    if (TutorialManager::Instance().TutorialFreeEnergy->currentStatus == TutorialCurrentStatus::Running)
        return TUTORIAL_REWARD;

    // Draws without repeats by striking out today's amounts. After wins of 30 and 70, eight of the
    // ten amounts are left.
    std::vector<int> left = possibleRewards;
    for (const LotteryRewardData& won : EnergyLotteryManager::Instance().getCollectedData(gameRunner->currentTableId()))
        std::erase(left, won.rewardAmount);
    if (!left.empty()) return URandom::getArrayRandomElement(left);
    logException("Left-rewards for lottery is empty. Returning default value.");
    return DEFAULT_LOTTERY_REWARD;
}

Task<> EnergyLotteryPopUp::claimReward(int cellId)
{
    if (hideStarted()) co_return;
    canBeClosed = false;
    const int amount = getRandomReward();
    // All cells go dead before the wait, so a click on another gift during the animation can't
    // start a second claim.
    for (const auto& cell : prizeWidgets) cell->disableAbilityToClaim();
    co_await prizeWidgets[static_cast<size_t>(cellId)]->claimReward(amount);

    // When the world has gone during the flight, nothing is stored and the player may pick again.
    if (!exists() || !gameRunner || gameRunner->isDestroyed()) co_return;
    // The claim is stored before onFinish runs, so a callback that asks the manager already finds
    // it.
    payOut(cellId, amount);
    onFinish(true);
    hide();
}

void EnergyLotteryPopUp::payOut(int cellId, int amount) const
{
    EnergyLotteryManager::Instance().collectReward(gameRunner->currentTableId(), cellId, amount);
    if (const auto energy = gameRunner->getController<IEnergyController>())
        energy->addEnergy(GameEconomyAnalyticsType::Standalone, amount, RefererCategory::EnergyLottery, nullptr, "");
}

}
