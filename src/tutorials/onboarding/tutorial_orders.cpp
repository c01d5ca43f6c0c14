/*
 * Guides the player through the mayor's first order in three steps: start it, collect its reward,
 * then collect from a population building. The first two steps share the orders logic and its open
 * pop-up, which gets an arrow and a flag that holds it while the order can be started or is under
 * way. After each wait the order's state is read again, and the lesson advances only if that state
 * fits. A lesson without a mayor is cancelled or skipped.
 */
#include "tutorials/onboarding/tutorial_orders.h"

#include "board/controllers/i_orders_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_orders_logic.h"
#include "board/model/merge_cell.h"
#include "board/model/merge_item.h"
#include "economy/orders/orders_quantity_auto_update.h"
#include "engine/core/log.h"
#include "popups/orders/orders_pop_up.h"
#include "services/analytics/first_session_event.h"
#include "shell/widgets/candy_button.h"
#include "tutorials/board/merge_tutorial_utilities.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_common.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/composition/choose_level_scene.h"

namespace quarrytide {

namespace {
bool hasOrderUnderWay(const Own<MergeCellContent>& hero)
{
    // A finished order whose reward is still uncollected counts as under way too, so the
    // collecting step covers both states.
    return MergeOrdersLogic::orderCompleted(hero) || MergeOrdersLogic::orderInProgress(hero);
}
}

Tutorial_Orders::Tutorial_Orders()
    : TutorialWithArrows(tutorialId())
{
}

Own<TutorialProgress> Tutorial_Orders::tutorialId()
{
    return TutorialManager::Instance().TutorialOrders;
}

bool Tutorial_Orders::canStartTutorial()
{
    return isDue(*tutorialId()) && TutorialManager::Instance().TutorialFirstProduceItems->isFinished();
}

void Tutorial_Orders::onStart()
{
    if (TutorialManager::Instance().isPassedOldTutorial(oldTutorialId, {oldTutorialStep})) return finish();
    appendMessages();
    // A player of level 3 still gets the lesson, while one of level 4 or above finishes it at
    // once.
    if (gameRunner().currentPlayerLevel() >= LEVEL_WITHOUT_LESSON) finish();
}

Task<> Tutorial_Orders::performStepAction(int step)
{
    return step == 0 ? secureOrdersStartPopUp() : step == 1 ? secureOrdersCollectPopUp() : collectPopulationStep();
}

void Tutorial_Orders::onTutorialFinished()
{
    mergeMap().clearBlockClickOnCell();
}

// ---- The steps ------------------------------------------------------------------------------------------------------

Task<> Tutorial_Orders::secureOrdersStartPopUp()
{
    FirstSession::logFirstSessionStep(FirstSessionEvent::click_mayor);
    const Ref<MergeOrdersLogic> orders = gameRunner().mergeOrdersLogic;
    // The listener has to be in place before the mayor is touched, since the pop-up that the touch
    // opens gets its arrow through this event.
    const int listener = orders->onOrdersOpen.AddListener(this, &Tutorial_Orders::AppendArrow);
    // A change in the hero can alter whether the order may start, so the hold on an open pop-up is
    // worked out again each time.
    orders->controller->onHeroChange().subscribe(stepContext(), [this] { holdPopUpIfOrderCanBeFinished(); });
    orders->tutorialTime = 0;
    // The orders logic is shared with the game, so the listener and the zero time must not outlive
    // this step. The lambda holds its own reference to the logic and the listener's number.
    mergeMap().undoAtEnd(stepContext(), [orders, listener] {
        orders->onOrdersOpen.RemoveListener(listener);
        orders->tutorialTime = MergeOrdersLogic::NO_TUTORIAL_TIME;
    });

    // The HUD's button or a quick hand may start the order before the mayor is touched.
    const auto orderStarted = mergeMap().waitForMoveEnd(stepContext(), MoveType::HeroStartOrder);
    // False means that the helper has already skipped the lesson, so nothing more may be done
    // here.
    if (!co_await showMayorAndOpenOrders()) co_return;
    const auto hero = findMayor();
    if (!hero) co_return cancel();
    // An order that already runs, for instance one started during the camera flight, needs neither
    // the message nor the wait.
    if (MergeOrdersLogic::orderIsEmpty(hero)) {
        showNextMessage(OrdersMessages::StartOrder);
        // This wait was set up before the mayor was shown, so a start that came in between is not
        // missed.
        co_await inStep(orderStarted);
        FirstSession::logFirstSessionStep(FirstSessionEvent::make_order);
    }
    showNextMessage(OrdersMessages::None);
    if (hasOrderUnderWay(hero)) moveToNextStep();
}

Task<> Tutorial_Orders::secureOrdersCollectPopUp()
{
    // If the pop-up is still open from the first step, no opening event will come, so the arrow is
    // added directly. Otherwise the player is led to the mayor again.
    if (gameRunner().mergeOrdersLogic->openedPopUp)
        AppendArrow();
    else if (!co_await showMayorAndOpenOrders())
        co_return;
    const auto hero = findMayor();
    if (!hero) co_return cancel();
    if (hasOrderUnderWay(hero)) {
        showNextMessage(OrdersMessages::CollectReward);
        co_await inStep(mergeMap().waitForMoveEnd(stepContext(), MoveType::HeroProduceRewards));
        FirstSession::logFirstSessionStep(FirstSessionEvent::claim_orders_reward);
    }
    showNextMessage(OrdersMessages::None);
    // The reward has been taken once the order is neither completed nor in progress; until then
    // the step does not advance.
    if (!hasOrderUnderWay(hero)) moveToNextStep();
}

Task<> Tutorial_Orders::collectPopulationStep()
{
    const auto building = findPopulationBuilding();
    if (!building) co_return skip();
    co_await pointAtPopulation(building);
}

// ---- The mayor and his pop-up ---------------------------------------------------------------------------------------

Own<MergeCellContent> Tutorial_Orders::findMayor()
{
    const auto cell = utilities().findNearestCellWithItem(initialPoint, mayor());
    return cell ? cell->content() : nullptr;
}

Task<bool> Tutorial_Orders::showMayorAndOpenOrders()
{
    const auto cell = utilities().findNearestCellWithItem(initialPoint, mayor());
    const auto move = cell ? utilities().getGameMoveForContentInteraction(cell->coordinates) : std::nullopt;
    const auto scene = as<ChooseLevelScene>(mergeMap().scene);
    if (!move || !scene) {
        // The two errors exclude each other: the first is for a mayor without a move, the second
        // for a move without the scene. A missing mayor is skipped without a log entry.
        if (cell && !move) logError(TutorialMergeMap::NO_SUITABLE_MOVE);
        if (move) logError("Scene was null. Skipping tutorial " + tutorialProgress->tutorialId);
        skip();
        co_return false;
    }
    // The mayor's view looks at its pointer again, which it may show now that the heroes are introduced.
    mergeMap().disallowPointersFor(stepContext(), mayor()->specialItemType);
    mergeMap().allowPointersFor(stepContext(), mayor()->specialItemType);

    // The arrow comes first, so that a touch during the camera's flight counts.
    const auto touched = pointAtHero(cell);
    co_await inStep(mergeMap().focusCameraOnMove(move));
    co_await touched;
    // The quantity button is activated only after the touch on the mayor, not when the camera
    // arrives.
    scene->ordersQuantityAutoUpdate->activateButton();
    co_return true;
}

void Tutorial_Orders::AppendArrow()
{
    const auto popUp = gameRunner().mergeOrdersLogic->openedPopUp;
    common().appendUIArrowToTarget(stepContext(), popUp->executeButton->object(), {100, 0, 0}, -90, 145);
    popUp->skipCameraFocus = true;
    holdPopUpIfOrderCanBeFinished();
}

// A player who lacks the wheat has to get back to the board.
void Tutorial_Orders::holdPopUpIfOrderCanBeFinished()
{
    const MergeOrdersLogic& orders = *gameRunner().mergeOrdersLogic;
    const auto hero = findMayor();
    if (!orders.openedPopUp || !hero) return;
    const bool canStart = MergeOrdersLogic::orderIsEmpty(hero) && orders.controller->canMakeRecipe(hero, nullptr);
    // With an empty order and too little wheat both parts are false and the pop-up is not held;
    // with enough wheat, or an order under way, it is.
    orders.openedPopUp->waitForFinish = canStart || hasOrderUnderWay(hero);
}

}
