/*
 * Runs a welcome of four steps: a dialog, a cocktail to collect, a fog zone to open and a closing
 * dialog. onStart() locks the game once for the whole lesson, and the steps then open only what
 * they need: waitForTap() one cell, pointAtSign() the interface. The zone's sign links two steps,
 * since step 0 hides it and step 2 shows it again.
 */
#include "tutorials/population/tutorial_first_launch_second_world.h"

#include "board/game/merge_clouds_logic.h"
#include "board/model/items_list.h"
#include "board/model/merge_cell.h"
#include "engine/core/waits.h"
#include "tutorials/board/merge_tutorial_utilities.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/board_view/cloud_info_widget.h"
#include "world/iso/iso_transform.h"

namespace quarrytide {

Tutorial_FirstLaunchSecondWorld::Tutorial_FirstLaunchSecondWorld()
    : WelcomeTutorial(tutorialId())
{
}

Own<TutorialProgress> Tutorial_FirstLaunchSecondWorld::tutorialId()
{
    return TutorialManager::Instance().TutorialFirstLaunchSecondWorld;
}

void Tutorial_FirstLaunchSecondWorld::onStart()
{
    // Tied to the lesson's context and not to a step's, so that the lock holds between the steps
    // too.
    blockGame(context());
    appendMessages();
}

Task<> Tutorial_FirstLaunchSecondWorld::performStepAction(int step)
{
    if (step == 1) return collectCocktail();
    if (step == 2) return waitForZoneOpen();
    // Only steps 0 and 3 get this far, and both are dialogs, which play without the mask.
    showNextMessage(FirstLaunchSecondWorldMessages::None);
    showMask(false);
    if (step == 0) hideSign(FogZone1ID);
    return showDialog(step == 0 ? FIRST_ACT_DIALOG : CLOUDS_DIALOG);
}

Own<MergeCell> Tutorial_FirstLaunchSecondWorld::findCocktail()
{
    return utilities().findNearestCellWithItem(initialPoint, ItemListBuilder::getItem(COCKTAIL_GROUP, 0));
}

// This step and the next cancel the lesson where they can't go on, since resting would leave the board locked.
Task<> Tutorial_FirstLaunchSecondWorld::collectCocktail()
{
    const auto cocktail = findCocktail();
    if (!cocktail) co_return skip();
    showNextMessage(FirstLaunchSecondWorldMessages::CollectCocktail);
    // On false, presentItem() has already skipped the step, so there is nothing left to settle.
    if (!co_await presentItem(cocktail)) co_return;
    co_await waitForTap(cocktail);
    co_await inStep(realDelay(1000));
    // Searches by item and not by cell: another level 0 cocktail found now cancels the lesson,
    // though the lit one was collected.
    findCocktail() ? cancel() : moveToNextStep();
}

Task<> Tutorial_FirstLaunchSecondWorld::waitForZoneOpen()
{
    const auto isOpen = [this] { return mergeMap().cloudsLogic().isZoneCleared(FogZone1ID); };
    if (isOpen()) co_return skip();
    showNextMessage(FirstLaunchSecondWorldMessages::OpenZone);
    co_await inStep(endOfFrame());
    if (const auto sign = mergeMap().getCloudInfoWidget(FogZone1ID))
        co_await pointAtSign(sign, sign->isoTransform->Position() + Vector3(-2, -3, 0));
    // The fog that ended the wait may have been another zone's, so this zone is asked itself.
    // Without a sign there was no wait, and a zone still closed cancels.
    isOpen() ? moveToNextStep() : cancel();
}

}
