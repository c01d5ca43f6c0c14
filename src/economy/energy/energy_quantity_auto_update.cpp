/*
 * Shows a table's energy on a HUD button and opens the energy market on a click. The controller's
 * subjects drive the label and the choice between the timer layouts, and a tick each second
 * refreshes the time until the next unit. That tick also reaches the label, because the controller
 * recalculates its amount when asked for the time. onGameStart() has to fetch the controller
 * before anything is subscribed.
 */
#include "economy/energy/energy_quantity_auto_update.h"

#include "board/controllers/i_energy_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/tables/table_ids.h"
#include "economy/lottery/energy_lottery_manager.h"
#include "popups/energy/energy_market_route.h"
#include "runtime/subjects/subject_generators.h"
#include "shell/scenes/game_scene.h"
#include "shell/tools/time_format.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/candy_label.h"
#include "shell/widgets/state_layout.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/feedback/animated_icon.h"

#include <fmt/format.h>

namespace quarrytide {

void EnergyQuantityAutoUpdate::onGameStart(Ref<MergeGameRunner> runner)
{
    UIButtonAutoUpdate::onGameStart(runner);
    controller = runner->getController<IEnergyController>();
    controller->energyAmount().subscribe(context, [this](int amount) { updateCount(amount); });
    controller->maxEnergy().subscribe(context, [this] { refreshDisplay(); });
    controller->isEnergyFull().subscribe(context, [this](bool isFull) { toggleTimer(isFull); });
    controller->isUnlimitedEnergySubject().subscribe(context, [this] { updateEnergyState(); });
    // Extending a running spell leaves the flag above at true and changes only this amount, so
    // this subscription restarts the countdown with the later end.
    controller->unlimitedEnergyAmount().subscribe(context, [this] { updateEnergyState(); });
    unlimitedEnergyTimer->signalOnTimeUp.subscribe(
        context, [this] { toggleTimer(controller->isEnergyFull().value()); });
    SubjectGenerators::eachSecond().subscribe(context, [this] { updateTimer(); });
    // Refreshes the time as soon as fullness changes, without waiting for the next tick.
    controller->isEnergyFull().subscribe(context, [this] { updateTimer(); });

    takeWorldLook(PaymentCurrency::Energy, energyIcon);
    if (runner->currentTableId() == MAIN_TABLE_ID)
        hideButtonUntilFinished(*TutorialManager::Instance().TutorialFreeEnergy);
    refresh();
}

void EnergyQuantityAutoUpdate::onClick(Ref<MergeGameRunner>, Ref<GameScene> scene)
{
    EnergyMarketRoute::startRoute(scene->referer(), scene->inGameEventInfo(), {});
}

int EnergyQuantityAutoUpdate::getCurrentCount()
{
    return controller ? controller->energyAmount().value() : -1;
}

void EnergyQuantityAutoUpdate::updateDisplay(int newCount)
{
    if (controller) updateEnergyDisplay(newCount, controller->maxEnergy().value());
}

void EnergyQuantityAutoUpdate::updateEnergyDisplay(int currentEnergy, int maxEnergy)
{
    // Only an amount above the maximum is coloured: 100 of 100 gives "100/100", while 120 of 100
    // puts colour tags around the 120 alone.
    countLabel->setText(currentEnergy <= maxEnergy
            ? fmt::format("{}/{}", currentEnergy, maxEnergy)
            : fmt::format("[c][{}]{}[-][/c]/{}", fullEnergyColor, currentEnergy, maxEnergy));
}

void EnergyQuantityAutoUpdate::toggleTimer(bool isEnergyFull)
{
    timerLayout->setState(isEnergyFull ? TimerState::WithoutTimer : TimerState::WithTimer);
}

// Asking for the time also lets the controller catch up with the clock, which is how energy is seen to grow back.
void EnergyQuantityAutoUpdate::updateTimer()
{
    if (!BackendTime::isTimeValid() || !controller) return;
    timerLabel->setText(TimeFormatMS::millisecondsToTime(controller->getTimeTillNext(), false));
    updatePinStatus();
}

void EnergyQuantityAutoUpdate::updatePinStatus()
{
    auto& lottery = EnergyLotteryManager::Instance();
    // The icon pulses only if the statuses are there, the lottery is available on this table and
    // its reward is active. This is checked with each tick, so the pulse stops within about a
    // second of a condition failing.
    const std::string table = gameRunner->currentTableId();
    if (lottery.lotteryStatuses() && lottery.availableOnTable(table) && lottery.isRewardActive(table))
        animatedIcon->runPulseAnimation(AnimatedIconState::Ready);
    else
        animatedIcon->disableAnimations();
}

void EnergyQuantityAutoUpdate::updateEnergyState()
{
    const bool isUnlimited = controller->isUnlimitedEnergySubject().value();
    energyStateLayout->setState(isUnlimited ? EnergyState::Unlimited : EnergyState::Limited);
    // While energy is unlimited the timer for the next unit is hidden even if energy isn't full.
    // When the spell's countdown runs out, the handler in onGameStart() chooses again by fullness
    // alone.
    toggleTimer(isUnlimited || controller->isEnergyFull().value());
    if (isUnlimited)
        unlimitedEnergyTimer->startTimer(controller->getUnlimitedEnergyEndTime(), TimeFormatType::ShortTwoComponents);
}

}
