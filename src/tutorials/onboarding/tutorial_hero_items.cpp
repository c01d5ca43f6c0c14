/*
 * Runs a one-step lesson on the first cell that the doctor group occupies. The start check wants
 * the lesson due and a group item on a point that is not ignored; onStart then takes the scene
 * over, and the step selects and masks the cell, moves the camera, shows the dialog and ends with
 * the message. Finishing only logs an event.
 */
#include "tutorials/onboarding/tutorial_hero_items.h"

#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/merge_cell.h"
#include "board/rules/controllers_extensions.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_controller.h"
#include "services/analytics/first_session_event.h"
#include "tutorials/board/merge_tutorial_utilities.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_dialogs.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

Own<TutorialProgress> Tutorial_HeroItems::tutorialId()
{
    return TutorialManager::Instance().TutorialHeroItems;
}

bool Tutorial_HeroItems::canStartTutorial()
{
    return isDue(*tutorialId()) && doctorItemOnMap();
}

bool Tutorial_HeroItems::doctorItemOnMap()
{
    const auto runner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    // The lambda dereferences runner, but it is called only after the null test in the return
    // below has passed.
    const auto isOpen = [runner](MergePoint point) { return !runner->mergeRules().isIgnoredPoint(point); };
    return runner && runner->tableController->getCountOfItemsGroupWithMatchingConditions(DOCTOR_GROUP, isOpen) > 0;
}

void Tutorial_HeroItems::onStart()
{
    // Once the fifth zone is no longer locked, the lesson is skipped before it touches the scene,
    // the messages or the arrows.
    if (!ControllersExtensions::isLockedZone(gameRunner(), FogZone5ID)) return skip();
    takeOverScene();
    appendMessages();
    mergeMap().changeArrowsState(context(), false);
}

Task<> Tutorial_HeroItems::firstDoctorItem()
{
    const auto cells = mergeMap().mergeMechanics().getCellsOccupiedByGroup(DOCTOR_GROUP);
    if (cells.empty()) co_return cancel();
    const Own<MergeCell> doctor = cells.front();
    const auto move = utilities().getGameMoveForContentInteraction(doctor->coordinates);
    if (!move) co_return skipForLackOfMove();

    mergeMap().makeCellSelected(doctor->coordinates);
    mergeMap().showMaskForClick(context(), doctor, MASK_SIZE);
    co_await inStep(mergeMap().focusCameraOnMove(move));
    co_await inStep(dialogs().showDialogByID(DIALOG));
    FirstSession::logFirstSessionStep(FirstSessionEvent::close_dialog_4);
    // The selection made before the camera flight is undone by hand, and only after the dialog.
    mergeMap().deselectCell(doctor->coordinates);
    showNextMessage(HeroItemMessages::FirstHeroItem);
}

void Tutorial_HeroItems::onTutorialFinished()
{
    FirstSession::logFirstSessionStep(FirstSessionEvent::close_heroes_tutorial);
}

}
