/*
 * Turns a shortage of energy into a trip to the travel pop-up, where the portal to the second
 * table is left as the one that works. The trigger is armed by a static method, before a tutorial
 * object exists; the other methods run inside a tutorial's step. offerSecondWorld sets
 * travelRoute, which popUp() reads without a check, so nothing may ask for the pop-up earlier.
 */
#include "tutorials/triggered/travel_tutorial.h"

#include "board/controllers/i_energy_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/tables/table_ids.h"
#include "popups/travel/travel_pop_up.h"
#include "popups/travel/world_portal_piece.h"
#include "shell/routes/travel_route.h"
#include "shell/widgets/gg_button.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

TravelTutorial::TravelTutorial(Own<TutorialProgress> progress)
    : TriggeredTutorial(std::move(progress), activeMainWorld())
{
}

void TravelTutorial::listenForLackOfEnergy(TriggersHelper& trigger, std::function<void()> handler)
{
    const auto world = activeWorld();
    const auto energy = world ? world->manager->getController<IEnergyController>() : nullptr;
    // Without a merge world or its energy controller the trigger stays as it was.
    if (!energy) return;

    trigger = initiateTrigger();
    energy->onNotEnoughEnergy().subscribe(trigger.triggerContext, [handler](bool wasBought) {
        if (!wasBought) handler();
    });
}

Task<> TravelTutorial::waitForTravelButton()
{
    const auto button = scene->travelButton();
    appendArrow(stepContext(), button->object(), ABOVE_HUD_BUTTON);
    // This must come before nextTap: it empties the button's listener list, and would put the tap
    // listener aside as well.
    takeOver(context(), button);
    co_await inStep(nextTap(context(), button));
    resetStepContext();
}

Task<> TravelTutorial::offerSecondWorld(bool canBeClosed)
{
    const Completion<> ended;
    travelRoute = TravelRoute::startRoute(scene->manager, [ended](bool) { ended.set(); }, canBeClosed);
    co_await inStep(travelRoute->onInitialized.task());
    // The route can be initialized and still have no pop-up. The wait for its end follows either
    // way.
    if (popUp()) pointAtSecondWorld();
    co_await inStep(ended.task());
}

void TravelTutorial::pointAtSecondWorld()
{
    // Portals to other tables stay visible but lose their click listeners. If no portal matches,
    // that has happened to the whole list.
    Ref<WorldPortalPiece> target;
    for (const auto& portal : popUp()->instantiatedPieces) {
        if (portal->getCorrectTableId() == SECOND_TABLE_ID)
            target = portal;
        else
            portal->goButton->signalOnClick.RemoveAllListeners();
    }
    if (target)
        appendArrow(stepContext(), target->goButton->object(), LEFT_OF_CARD_BUTTON);
    else
        popUp()->canBeClosed = true; // There is no other way out.
}

Ref<TravelPopUp> TravelTutorial::popUp() const
{
    return travelRoute->connectedPopUp;
}

}
