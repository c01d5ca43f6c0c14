/*
 * Answers a lack of energy by leading the player to the energy market and pointing at one offer
 * there. Each notice of missing energy uses up the trigger, and starts a run if the player has
 * runs left. The run has two halves in one step: secureEnergyClick waits for a tap on the energy
 * counter, then offerFreeEnergy opens the market and waits until its route ends. The lesson can
 * repeat, and the progress decides which offer is shown.
 */
#include "tutorials/triggered/tutorial_free_energy.h"

#include "board/controllers/i_energy_controller.h"
#include "board/game/merge_game_runner.h"
#include "economy/energy/energy_quantity_auto_update.h"
#include "engine/ui/panel.h"
#include "popups/energy/energy_market_route.h"
#include "popups/energy/energy_purchases_pop_up.h"
#include "popups/energy/lottery_offer_widget.h"
#include "services/analytics/first_session_event.h"
#include "shell/widgets/candy_button.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_common.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/composition/merge_world_scene_base.h"

#include <algorithm>

namespace quarrytide {

PerRun<TriggersHelper> Tutorial_FreeEnergy::triggerHelper;

Own<TutorialProgress> Tutorial_FreeEnergy::tutorialId()
{
    return TutorialManager::Instance().TutorialFreeEnergy;
}

Tutorial_FreeEnergy::Tutorial_FreeEnergy()
    : TriggeredTutorial(tutorialId(), activeMainWorld())
{
    secureTriggerClear(*triggerHelper); // The next move arms the next run, also when this one never starts.
}

// ---- The trigger ----------------------------------------------------------------------------------------------------

bool Tutorial_FreeEnergy::hasRunsLeft()
{
    // Both tests must pass: the count of finished runs is below the limit, and the tutorial hasn't
    // been put off.
    return tutorialId()->finishedTimes() < timesTillCompletion && !tutorialId()->isPutOff();
}

void Tutorial_FreeEnergy::createTutorialTrigger()
{
    const auto world = activeWorld();
    const auto energy = world ? world->manager->getController<IEnergyController>() : nullptr;
    if (!energy) return;

    *triggerHelper = initiateTrigger();
    energy->onNotEnoughEnergy().subscribe(triggerHelper->triggerContext, [] {
        // The trigger counts as fired even when no run is left. Whether energy is still short is
        // tested again when the run's turn comes.
        if (hasRunsLeft()) make<Tutorial_FreeEnergy>()->runForLackOfEnergy();
        onTriggerFired(*triggerHelper);
    });
}

// ---- The lesson -----------------------------------------------------------------------------------------------------

void Tutorial_FreeEnergy::onStart()
{
    freezeBoard();
    appendMessages();
}

Task<> Tutorial_FreeEnergy::performStepAction(int)
{
    // The trigger accepts any merge world, but the constructor takes only the main one, so the
    // scene can be none here.
    if (!scene) co_return skipForLackOfScene();
    co_await secureEnergyClick();
    co_await offerFreeEnergy();
    moveToNextStep();
}

Task<> Tutorial_FreeEnergy::secureEnergyClick()
{
    const auto counter = scene->energyQuantityAutoUpdate;
    counter->activateButton();
    // The counter's listeners stay aside until the tutorial ends, because offerFreeEnergy opens
    // the market itself after the tap.
    takeOver(context(), counter->button);
    co_await singleOut(counter->object());
    appendArrow(stepContext(), counter->button->object(), RIGHT_OF_PLUS);
    dimScreen();
    showNextMessage(FreeEnergyMessages::Ready);
    anchorMessage(counter->button->object(), BELOW_ENERGY_BUTTON);

    co_await inStep(nextTap(context(), counter->button));
    // Clears what belonged to the step, such as the arrow and the mask, before the market opens.
    // The frozen board stays.
    resetStepContext();
    showNextMessage(FreeEnergyMessages::None);
}

// The market's route ends with the first purchase or lottery prize, or when the player leaves without one.
Task<> Tutorial_FreeEnergy::offerFreeEnergy()
{
    // The first run offers FIRST_OFFER. Once the progress is finished, repeat runs offer the
    // lottery. The same ID fills the market and later finds the row to point at.
    const std::string offerId = tutorialProgress->isFinished() ? LotteryOfferWidget::ITEM_ID : FIRST_OFFER;
    const Completion<> ended;
    const auto route = EnergyMarketRoute::startRoute({RefererCategory::FreeEnergyTutorial, {}}, std::vector{offerId},
        scene->inGameEventInfo(), [ended](bool) { ended.set(); });
    co_await inStep(route->onEnergyMarketInitialized.task());

    if (const auto popUp = route->connectedPopUp) {
        // If the tutorial ends while the market is open, the pop-up is hidden with it. It may
        // already be gone by then, hence the check.
        mergeMap().undoAtEnd(context(), [popUp] {
            if (popUp) popUp->hide();
        });
        // Doubling raises the overlay only from a positive depth: 50 becomes 100, while 0 would
        // stay 0.
        common().getOverlayRoot(context())->depth *= 2;
        pointAtOffer(popUp, offerId);
    }
    // Waits even if there was no pop-up to point at, so the step relies on the route calling back.
    co_await inStep(ended.task());
}

void Tutorial_FreeEnergy::pointAtOffer(const Ref<EnergyPurchasesPopUp>& popUp, const std::string& offerId)
{
    const auto& rows = popUp->instantiatedOffers;
    const auto row = std::ranges::find(rows, offerId, [](const auto& offer) { return offer->itemID; });
    // A missing row costs only the arrow; the market stays open and the wait goes on.
    if (row != rows.end()) appendArrow(stepContext(), (*row)->currentButton->object(), RIGHT_OF_OFFER_BUTTON);
}

void Tutorial_FreeEnergy::onTutorialFinished()
{
    FirstSession::logFirstSessionStep(FirstSessionEvent::close_free_energy_tutorial);
}

}
