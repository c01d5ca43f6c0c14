/*
 * Starts a two-step lesson on the daily objectives once the player's level is high enough.
 * createTutorialTrigger subscribes to the level, triggerFired builds and runs the tutorial, and
 * the two steps then show a message and the button. The restrictions from onStart use the
 * tutorial's context and so cover both steps, while masks and arrows belong to one step.
 */
#include "tutorials/triggered/tutorial_daily_objectives.h"

#include "board/controllers/i_experience_controller.h"
#include "board/game/merge_game_runner.h"
#include "shell/widgets/gg_button.h"
#include "shop/daily_objectives/daily_objectives_auto_update.h"
#include "shop/daily_objectives/daily_objectives_manager.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/widgets/mask_overlay.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

PerRun<TriggersHelper> Tutorial_DailyObjectives::triggerHelper;

Own<TutorialProgress> Tutorial_DailyObjectives::tutorialId()
{
    return TutorialManager::Instance().TutorialDailyObjectives;
}

Tutorial_DailyObjectives::Tutorial_DailyObjectives()
    : TriggeredTutorial(tutorialId(), activeWorld())
{
    secureTriggerClear(*triggerHelper);
}

// ---- The trigger ----------------------------------------------------------------------------------------------------

bool Tutorial_DailyObjectives::canSetTrigger()
{
    // A trigger that is already set is refused, which keeps a second subscription from starting
    // the lesson twice.
    return !triggerHelper->isTriggerSet() && !tutorialId()->isFinished()
        && tutorialId()->currentStatus == TutorialCurrentStatus::CanStartNow;
}

void Tutorial_DailyObjectives::createTutorialTrigger()
{
    const auto world = activeWorld();
    const auto experience = world ? world->manager->getController<IExperienceController>() : nullptr;
    // The trigger stays unset here, so canSetTrigger can still agree to a later attempt.
    if (!experience) return;
    *triggerHelper = initiateTrigger();
    experience->currentLevel().subscribe(triggerHelper->triggerContext, &triggerFired);
}

void Tutorial_DailyObjectives::triggerFired(int newLevel)
{
    // Level 5 returns and leaves the trigger armed; level 6 or a jump straight to 7 goes on to
    // start the lesson.
    if (newLevel < TARGET_LEVEL_FOR_TUTORIAL) return;
    make<Tutorial_DailyObjectives>()->runTutorial();
    onTriggerFired(*triggerHelper);
}

// ---- The lesson -----------------------------------------------------------------------------------------------------

void Tutorial_DailyObjectives::onStart()
{
    freezeBoard();
    mergeMap().blockSceneKeepMap(context(), false);
    mergeMap().changeArrowsState(context(), false);
    appendMessages();
}

Task<> Tutorial_DailyObjectives::showInfoMessage()
{
    co_await waitUntilPopUpsAreGone();
    // The mask is made after the wait, so it never covers an open pop-up that the player has yet
    // to close. Its click signal is handed to the message.
    showNextMessage(DailyObjectivesTutorialInfos::ShowPopUp, true, dimScreen()->signalOnClick);
}

// The button keeps its own listener. The flow that it plans waits in the queue until this tutorial has ended.
Task<> Tutorial_DailyObjectives::showButtonTutorial()
{
    const auto button = scene->dailyObjectivesButton();
    DailyObjectivesManager::Instance().tryActiveFirstTasks();
    button->object()->setActive(true);
    // The lifted object is the auto-update widget, while the arrow and the tap belong to the
    // button. The mask, arrow and message follow the wait for pop-ups inside singleOut.
    co_await singleOut(scene->dailyObjectivesAutoUpdate->object());
    dimScreen();
    appendArrow(stepContext(), button->object(), ABOVE_HUD_BUTTON);
    showNextMessage(DailyObjectivesTutorialInfos::ShowButton);
    co_await inStep(nextTap(stepContext(), button));
    // This is step 1 of steps 0 and 1, so moving on ends the lesson.
    moveToNextStep();
}

}
