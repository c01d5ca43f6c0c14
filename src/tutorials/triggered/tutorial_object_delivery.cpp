/*
 * Leads the player to a delivered parcel and waits until its items are produced. The trigger
 * listens for spawned parcels in the world scene and starts a run, which first locks the cells,
 * the scene and the camera. The one step then moves the camera to the first launched parcel, makes
 * it tappable, marks it with an arrow and a mask, and ends once the items are out.
 */
#include "tutorials/triggered/tutorial_object_delivery.h"

#include "board/game/merge_game_runner.h"
#include "engine/input/collider.h"
#include "features/delivery/merge_object_delivery_logic.h"
#include "features/delivery/object_delivery_renderer.h"
#include "runtime/util/scope_exit.h"
#include "services/analytics/first_session_event.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/composition/choose_level_scene.h"
#include "world/composition/world_icon_storage.h"

namespace quarrytide {

PerRun<TriggersHelper> Tutorial_ObjectDelivery::triggerHelper;

Own<TutorialProgress> Tutorial_ObjectDelivery::tutorialId()
{
    return TutorialManager::Instance().TutorialObjectDelivery;
}

Tutorial_ObjectDelivery::Tutorial_ObjectDelivery()
    : TutorialBase(tutorialId())
{
    secureTriggerClear(*triggerHelper);
}

// ---- The trigger ----------------------------------------------------------------------------------------------------

void Tutorial_ObjectDelivery::createTutorialTrigger()
{
    const auto world = as<ChooseLevelScene>(GameScene::activeScene());
    // One subscription at a time: with two, a single spawned parcel would start two runs.
    if (!world || !world->manager || triggerHelper->isTriggerSet()) return;
    *triggerHelper = initiateTrigger();
    world->manager->mergeObjectDeliveryLogic->onObjectSpawned.subscribe(triggerHelper->triggerContext, &triggerFired);
}

void Tutorial_ObjectDelivery::triggerFired()
{
    make<Tutorial_ObjectDelivery>()->runTutorial();
    onTriggerFired(*triggerHelper);
}

// ---- The lesson -----------------------------------------------------------------------------------------------------

void Tutorial_ObjectDelivery::onStart()
{
    mergeMap().deactivateAllCells(context());
    mergeMap().blockSceneKeepMap(context(), true);
    mergeMap().blockCameraMovement(context());
    appendMessages();
}

Task<> Tutorial_ObjectDelivery::secureObjectDeliveryClick()
{
    const auto& parcels = gameRunner().mergeObjectDeliveryLogic->launchedObjectDeliveriesFlyRenderers;
    // With no parcel in the list there is nothing to tap, and the wait below might not end, so the
    // step is passed over.
    if (parcels.empty()) co_return moveToNextStep();
    const auto parcel = parcels.front();

    mergeMap().blockAllPointers(stepContext(), false);
    mergeMap().changeArrowsState(context(), false);
    co_await focusWithoutCollecting(parcel->currentPosition());

    parcel->itemWidget->collider->setEnabled(true);
    parcel->resetArrow(); // An idle parcel's own arrow was hidden with the others.
    parcel->createHintArrow(stepContext(), *gameRunner().worldIconStorage, &gameRunner());
    showNextMessage(ObjectDeliverySteps::ClickToCollect);
    mergeMap().showMaskForPoint(stepContext(), parcel->currentPosition(), defaultMaskSize);

    // Waits for the move that produces the items, not for the tap, so a tap that yields nothing
    // doesn't complete the step.
    co_await inStep(mergeMap().waitForMoveEnd(stepContext(), MoveType::ObjectDeliveryProduceItems));
    FirstSession::logFirstSessionStep(FirstSessionEvent::click_object_delivery_tutorial);
    moveToNextStep();
}

Task<> Tutorial_ObjectDelivery::focusWithoutCollecting(Vector3 isoPoint)
{
    const auto deliveries = gameRunner().mergeObjectDeliveryLogic;
    deliveries->allowCollection = false;
    // Allows collection again however the coroutine ends, be it by arrival, an exception or the
    // destruction of its suspended frame. The lambda holds its own copy of the pointer.
    const ScopeExit arrived([deliveries] { deliveries->allowCollection = true; });
    co_await inStep(mergeMap().focusCameraOnPoint(isoPoint));
}

void Tutorial_ObjectDelivery::onTutorialFinished()
{
    FirstSession::logFirstSessionStep(FirstSessionEvent::close_object_delivery_tutorial);
}

}
