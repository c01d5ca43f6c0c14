/*
 * Guides the player through a first trip to the second world when energy runs short. A firing
 * trigger makes a tutorial object; its start freezes the board, and its first step waits for a tap
 * on the travel button, offers the second world and finishes. The stored progress decides whether
 * the lesson counts as running or finished.
 */
#include "tutorials/triggered/tutorial_new_world.h"

#include "popups/travel/travel_quantity_auto_update.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/triggered/tutorial_free_energy.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

PerRun<TriggersHelper> Tutorial_NewWorld::triggerHelper;

Own<TutorialProgress> Tutorial_NewWorld::tutorialId()
{
    return TutorialManager::Instance().TutorialNewWorld;
}

Tutorial_NewWorld::Tutorial_NewWorld()
    : TravelTutorial(tutorialId())
{
    secureTriggerClear(*triggerHelper); // The next move arms the next run, also when this one never starts.
}

// ---- The trigger ----------------------------------------------------------------------------------------------------

bool Tutorial_NewWorld::canSetTrigger()
{
    return !triggerHelper->isTriggerSet() && !tutorialId()->isFinished();
}

bool Tutorial_NewWorld::isRunning()
{
    return tutorialId()->currentStatus == TutorialCurrentStatus::Running;
}

void Tutorial_NewWorld::triggerFired()
{
    if (!tutorialId()->isFinished()) {
        // Both returns leave the trigger as it is, so a later shortage can still start the lesson
        // once the free energy is used up.
        if (Tutorial_FreeEnergy::hasRunsLeft() || isRunning()) return;
        make<Tutorial_NewWorld>()->runForLackOfEnergy();
    }
    onTriggerFired(*triggerHelper);
}

void Tutorial_NewWorld::newWorldClicked()
{
    // A running lesson is left to its own finish(), and a finished one isn't marked twice.
    if (!tutorialId()->isFinished() && !isRunning()) tutorialId()->markAsFinished();
}

// ---- The lesson -----------------------------------------------------------------------------------------------------

void Tutorial_NewWorld::onStart()
{
    appendMessages();
    mergeMap().blockAllPointers(context(), true);
    freezeBoard();
}

Task<> Tutorial_NewWorld::secureSelectorClick()
{
    if (!scene) co_return skipForLackOfScene();
    co_await singleOut(scene->travelAutoUpdate->object());
    dimBehindTopPanel(/* takesTaps */ true);
    showNextMessage(NewWorldTutorialInfos::ClickWorldSelector);
    co_await waitForTravelButton();

    showNextMessage(NewWorldTutorialInfos::None);
    co_await offerSecondWorld(/* canBeClosed */ false);
    finish();
}

}
