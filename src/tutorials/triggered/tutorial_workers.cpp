/*
 * Teaches what to do when no worker is free. The trigger fires on a lack of workers, needs a
 * constructed factory, and starts a run that freezes the board. Its three steps wait for a tap on
 * the workers' button, explain the workers, and open the workers' pop-up until it is closed. Steps
 * 0 and 2 move on by themselves, while step 1 hands the dimmed screen's click to its message and
 * returns.
 */
#include "tutorials/triggered/tutorial_workers.h"

#include "board/controllers/i_workers_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/model/merge_item_types.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_controller.h"
#include "features/workers/worker_quantity_auto_update.h"
#include "popups/workers/workers_pop_up.h"
#include "popups/workers/workers_pop_up_route.h"
#include "services/analytics/first_session_event.h"
#include "shell/widgets/candy_button.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/widgets/mask_overlay.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

PerRun<TriggersHelper> Tutorial_Workers::triggerHelper;

Own<TutorialProgress> Tutorial_Workers::tutorialId()
{
    return TutorialManager::Instance().TutorialWorkers;
}

Tutorial_Workers::Tutorial_Workers()
    : TriggeredTutorial(tutorialId(), activeMainWorld())
{
    secureTriggerClear(*triggerHelper); // The next move arms the next run, also when this one never starts.
}

// ---- The trigger ----------------------------------------------------------------------------------------------------

bool Tutorial_Workers::canSetTrigger()
{
    return !triggerHelper->isTriggerSet() && !tutorialId()->isFinished();
}

void Tutorial_Workers::createTutorialTrigger()
{
    const auto runner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    const auto workers = runner ? runner->getController<IWorkersController>() : nullptr;
    if (!workers) return;

    *triggerHelper = initiateTrigger();
    workers->onNotEnoughWorkers().subscribe(triggerHelper->triggerContext, [runner] {
        // Returns without touching the trigger, so the next shortage is checked again.
        if (!hasBuiltFactory(*runner)) return;
        // Passed as a function and not evaluated here, so that a worker who comes free before the
        // run starts can still call it off.
        tutorialId()->startsOnlyIf(&areAllWorkersBusy);
        make<Tutorial_Workers>()->runTutorial();
        onTriggerFired(*triggerHelper);
    });
}

bool Tutorial_Workers::hasBuiltFactory(const MergeGameRunner& gameRunner)
{
    const auto factory = gameRunner.tableController->getItemFromTable(SpecialItemType::AnimalFactory);
    // Null when no factory stands on the table; one still under construction doesn't count either.
    return factory && MergeRules::isBuildingConstructed(factory);
}

bool Tutorial_Workers::areAllWorkersBusy()
{
    const auto runner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    return runner && !runner->getController<IWorkersController>()->hasAvailableWorkers();
}

// ---- The lesson -----------------------------------------------------------------------------------------------------

void Tutorial_Workers::onStart()
{
    // Has to come first: the lines below and the steps use the scene without testing it.
    if (!scene) return skipForLackOfScene();
    freezeBoard();
    appendMessages();
    scene->workerQuantityAutoUpdate->activateButton();
}

Task<> Tutorial_Workers::performStepAction(int step)
{
    if (step == 0) co_await secureWorkersClick();
    if (step == 1) explainWorkers();
    if (step == 2) co_await receiveFreeWorker();
}

Task<> Tutorial_Workers::secureWorkersClick()
{
    const auto button = scene->workersButton();
    // Keeps the tap from opening the pop-up now; step 2 opens it, with a callback that the
    // tutorial needs.
    takeOver(stepContext(), button);
    co_await singleOut(scene->workerQuantityAutoUpdate->object());
    dimBehindTopPanel(/* takesTaps */ true);
    appendArrow(stepContext(), button->object(), BELOW_PLUS);
    co_await inStep(nextTap(stepContext(), button));
    moveToNextStep();
}

void Tutorial_Workers::explainWorkers()
{
    mergeMap().blockSceneKeepMap(stepContext(), true);
    showNextMessage(WorkersTutorialMessages::WorkersInfo, true, dimScreen()->signalOnClick);
}

// The pop-up's offer is free while this tutorial runs.
Task<> Tutorial_Workers::receiveFreeWorker()
{
    showNextMessage(WorkersTutorialMessages::None);
    // Made before the route starts, so a pop-up that closes during initialisation isn't missed.
    // The callback ignores its argument: the step ends whichever value the pop-up reports.
    const Completion<> ended;
    const auto route = WorkersPopUpRoute::startRoute({RefererCategory::WorkersTutorial, {}}, scene->manager,
        scene->inGameEventInfo(), [ended](bool) { ended.set(); });
    co_await inStep(route->onInit.task());
    if (route->popUp) appendArrow(stepContext(), route->popUp->buyWorkerOffer->object(), RIGHT_OF_HIRE_BUTTON);
    co_await inStep(ended.task());
    moveToNextStep();
}

void Tutorial_Workers::onTutorialFinished()
{
    FirstSession::logFirstSessionStep(FirstSessionEvent::close_worker_tutorial);
}

}
