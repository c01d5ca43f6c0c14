/*
 * Would run a tutorial when items are waiting in the table's pending content: the subscription
 * starts a check on each change, and the check decides on the run.
 */
#include "tutorials/triggered/tutorial_pending_content.h"

#include "board/game/merge_game_runner.h"
#include "board/model/merge_cell_content.h"
#include "board/tables/i_merge_table_controller.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/feedback/merge_animations_logic.h"

namespace quarrytide {

PerRun<TriggersHelper> Tutorial_PendingContent::triggerHelper;

Own<TutorialProgress> Tutorial_PendingContent::tutorialId()
{
    return TutorialManager::Instance().TutorialPendingContent;
}

Tutorial_PendingContent::Tutorial_PendingContent()
    : TutorialBase(tutorialId())
{
}

void Tutorial_PendingContent::createTutorialTrigger()
{
    const auto runner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    // A trigger that is already set is kept, so one change can't start two runs.
    if (!runner || triggerHelper->isTriggerSet()) return;
    *triggerHelper = initiateTrigger();
    runner->tableController->pendingContent().subscribe(triggerHelper->triggerContext, [] { triggerFired(); });
}

bool Tutorial_PendingContent::checkConditions()
{
    const auto runner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    // An emptied pile is a change too, and the renderer may be missing, so both are tested before
    // a run. The runner comes first because the other tests go through it.
    return runner && !runner->tableController->pendingContent().value().empty()
        && runner->animationsLogic->pendingContentRenderer;
}

void Tutorial_PendingContent::triggerFired()
{
    if (!checkConditions()) return;
    make<Tutorial_PendingContent>()->runTutorial();
    onTriggerFired(*triggerHelper);
}

}
