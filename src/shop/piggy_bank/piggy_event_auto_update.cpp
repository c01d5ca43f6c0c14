/*
 * Keeps the HUD button in step with the piggy event manager. At game start it subscribes to the
 * crystal count, to the manager's change signal and to the end of its own timer. The last two lead
 * to onEventChanged, which sets the timer again and then shows or hides the button. A click plans
 * the event's route in the scene.
 */
#include "shop/piggy_bank/piggy_event_auto_update.h"

#include "board/electors/i_electors_controller.h"
#include "board/game/merge_game_runner.h"
#include "economy/records/currencies.h"
#include "runtime/util/numbers_format.h"
#include "shell/scenes/game_scene.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/candy_label.h"
#include "shop/piggy_bank/piggy_event_manager.h"
#include "shop/piggy_bank/piggy_event_route.h"
#include "world/feedback/animated_icon.h"

namespace quarrytide {

void PiggyEventAutoUpdate::onGameStart(Ref<MergeGameRunner> runner)
{
    UIButtonAutoUpdate::onGameStart(runner);
    takeWorldLook(PaymentCurrency::Crystals, nullptr);
    manager = &PiggyEventManager::Instance();
    manager->initPrizes(*runner->getController<IElectorsController>());

    manager->piggyCrystals.subscribe(context, [this](int crystals) { updateCount(crystals); });
    manager->signalOnPiggyEventChanged.AddListener(this, &PiggyEventAutoUpdate::onEventChanged);
    piggyBackwardTimer->signalOnTimeUp.subscribe(context, [this] { onEventChanged(); });
    refreshPiggyEventIcon();
}

void PiggyEventAutoUpdate::onEventChanged()
{
    // Comes first, because it may start the next event, and the refresh depends on whether one is
    // active.
    setTimer();
    refreshPiggyEventIcon();
}

void PiggyEventAutoUpdate::refreshPiggyEventIcon()
{
    if (!manager->isPiggyEventActive()) return deactivateButton();
    // Covers calls that didn't come through onEventChanged, such as the one at game start.
    if (!piggyBackwardTimer->isSet()) setTimer();
    activateButton();
    updateShine();
}

// When one event is over, the next one may be due already.
void PiggyEventAutoUpdate::setTimer() const
{
    // Tried before the end time is read, so that a newly started event counts at once.
    manager->tryStartPiggyIfCan();
    piggyBackwardTimer->startTimer(manager->isPiggyEventActive() ? manager->piggyEventEnd() : BackendTime::Unknown);
}

void PiggyEventAutoUpdate::updateShine() const
{
    if (manager->hasPrizeForCrystalsToClaim())
        animatedIcon->startShineAnimation();
    else
        animatedIcon->stopShineAnimation();
}

// A flight may bring more than a nearly full bank has taken. The bank's own number sets that right afterwards.
int PiggyEventAutoUpdate::getCurrentCount()
{
    // Until onGameStart has set the manager, the number on display stands in.
    return manager ? manager->getCurCrystalsAmount() : displayedCount;
}

void PiggyEventAutoUpdate::updateDisplay(int newCount)
{
    coinsLabel->setText(NumbersFormat::formatLongNumber(newCount));
    updateShine();
}

void PiggyEventAutoUpdate::onClick(Ref<MergeGameRunner>, Ref<GameScene> scene)
{
    // The route captures the manager and not this button, so it doesn't depend on the button.
    scene->planRouteIfNotScheduled(scene->sceneName() + "_onPiggyBankClick", scene->context,
        [manager = manager] { return PiggyEventRoute::startRoute(manager); });
}

}
