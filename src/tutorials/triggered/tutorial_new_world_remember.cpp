/*
 * Points out the travel button when energy is short and the second world still has enough for a
 * trip. The trigger checks its conditions at the moment it fires, and the run then waits for a tap
 * on the button and offers the second world. A run ends through skip(), also after the offer.
 */
#include "tutorials/triggered/tutorial_new_world_remember.h"

#include "board/controllers/i_energy_controller.h"
#include "board/tables/table_ids.h"
#include "economy/energy/energy_manager.h"
#include "popups/travel/travel_quantity_auto_update.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/triggered/tutorial_free_energy.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

PerRun<TriggersHelper> Tutorial_NewWorldRemember::triggerHelper;

Own<TutorialProgress> Tutorial_NewWorldRemember::tutorialId()
{
    return TutorialManager::Instance().TutorialNewWorldRemember;
}

// Asks for no secureTriggerClear(), unlike Tutorial_NewWorld: with the helper cleared,
// canSetTrigger() would allow a second reminder in the same visit.
Tutorial_NewWorldRemember::Tutorial_NewWorldRemember()
    : TravelTutorial(tutorialId())
{
}

bool Tutorial_NewWorldRemember::canSetTrigger()
{
    return !triggerHelper->isTriggerSet() && TutorialManager::Instance().TutorialNewWorld->isFinished();
}

bool Tutorial_NewWorldRemember::checkConditions()
{
    constexpr auto running = TutorialCurrentStatus::Running;
    // Can be null, hence the test before the amount is read. An amount of 14 keeps the reminder
    // away, 15 lets it through.
    const auto energy = EnergyManager::Instance().tryGetEnergyController(SECOND_TABLE_ID);
    return isEnergyStillShort() && energy && energy->getCurrentEnergyAmount() >= ENERGY_WORTH_A_TRIP
        && !Tutorial_FreeEnergy::hasRunsLeft() && tutorialId()->currentStatus != running
        && TutorialManager::Instance().TutorialDiscoveries->currentStatus != running;
}

void Tutorial_NewWorldRemember::triggerFired()
{
    if (!checkConditions()) return;
    make<Tutorial_NewWorldRemember>()->runTutorial();
    onTriggerFired(*triggerHelper);
}

Task<> Tutorial_NewWorldRemember::secureSelectorClick()
{
    if (!scene) co_return skipForLackOfScene();
    co_await waitUntilPopUpsAreGone(); // The energy market is still sliding out.
    liftWithItsButton(scene->travelAutoUpdate->object());
    co_await waitForTravelButton();
    co_await offerSecondWorld(/* canBeClosed */ true);
    skip();
}

}
