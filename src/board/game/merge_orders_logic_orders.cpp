/*
 * Carries a hero's order through its cycle: starting it, ending it when its time has come, paying
 * out the rewards, resting, and becoming empty again. setOrderState() writes each step into the
 * hero's content as a state and a due time, and recalculateOrdersItem() compares that time with
 * the clock whenever it is called. The payout itself runs through the production logic, which
 * comes back to getNext() here for each reward.
 */
#include "board/game/merge_orders_logic.h"

#include "board/controllers/i_orders_controller.h"
#include "board/electors/i_electors_controller.h"
#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_production_logic.h"
#include "board/rules/controllers_extensions.h"
#include "board/rules/merge_rules.h"
#include "economy/records/orders_recipe.h"
#include "popups/orders/orders_route.h"
#include "services/analytics/analytics_manager.h"
#include "services/pushes/push_notifications_manager.h"
#include "shell/scenes/game_scene.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/feedback/merge_vibrations.h"

namespace quarrytide {

namespace {

using OrderState = MergeCellContentProductionMarkers;

// State and due time are written together. Without a dueTime the field becomes Unknown, so the
// time of the step before does not linger.
void setOrderState(MergeCellContent& content, OrderState state, BackendTime dueTime = BackendTime::Unknown)
{
    content.remainingProductionLimit = static_cast<int>(state);
    content.lastItemRespawn = dueTime;
}

}

std::string MergeOrdersLogic::rvOperationTitle()
{
    return Translation::_("Refresh recipe");
}

std::string MergeOrdersLogic::rvOperationInfo()
{
    return Translation::_("How do you want to refresh recipe for this hero?");
}

bool MergeOrdersLogic::onOrdersItemClick(Own<MergeCell> cell)
{
    const Content hero = contentOf(cell);
    if (!MergeRules::hasOrdersLogic(hero) || isUnderConstruction(hero)) return false;
    // Only a completed order is paid out by a tap. An empty, running or resting one opens the
    // pop-up. The answer is true even when a full board stops the payout.
    if (orderCompleted(hero))
        produceOrderRewards(hero, controller->getCurrentRecipe(hero));
    else
        planOrdersPopUp(hero);
    return true;
}

void MergeOrdersLogic::planOrdersPopUp(const Content& hero) const
{
    const auto scene = GameScene::activeScene();
    // The lambda holds the hero and the scene by value, because the route may start after this
    // method has returned.
    scene->planRouteIfNotScheduled("MergeOrdersLogic_onOrdersItemClick", gameRunner->gameRunnerContext,
        [hero, scene] { return OrdersRoute::startRouteAsync(hero, scene, make<InGameEventInfo>()); });
    MergeVibrations::playVibration(MergeVibrationType::OnOrdersClick);
}

// ---- Starting -----------------------------------------------------------------------------------------------------

bool MergeOrdersLogic::startOrderFulfillment(Content content)
{
    const auto recipe = controller->getCurrentRecipe(content);
    // This check comes before any ingredient is used, so a refused start leaves the player's stock
    // untouched.
    if (!controller->canMakeRecipe(content, nullptr)) return false;
    for (const MergeItemQuantity& ingredient : recipe->ingredients)
        controller->useIngredient(ingredient.amount, ingredient.item());

    // A tutorial's time wins over the recipe's: with tutorialTime at 3,000, an order of 600,000 ms
    // is due after 3 seconds. At -1 the recipe's own time counts.
    const int64_t duration = tutorialTime != NO_TUTORIAL_TIME ? tutorialTime : recipe->executionTime;
    setOrderState(*content, OrderState::OrderInProgress, BackendTime::Now() + duration);
    AnalyticsManager::Instance().logOrdersStart(*recipe);
    mergeMechanics().onMoveMade(MergeMoveResult(MoveType::HeroStartOrder));
    tryCreatePush(recipe->executionTime, BackendTime::Now() + recipe->executionTime);
    return true;
}

bool MergeOrdersLogic::tryCreatePush(int64_t executionTime, BackendTime end)
{
    // The limit itself still qualifies: 299,999 ms plans nothing, 300,000 ms does.
    if (executionTime < MIN_EXECUTION_4PUSH) return false;
    PushNotificationsManager::scheduleSimpleNotification(
        NotificationsInfoHolder::PUSH_ID_ORDER_FINISHED, end, NotificationsInfoHolder::orderFinished);
    return true;
}

void MergeOrdersLogic::checkHeroesForPush()
{
    // The first running order that is long enough ends the search, and shorter ones are passed
    // over. The length is the recipe's full time, not what is left of it, while the moment of the
    // notification is the hero's stored due time.
    for (const Content& hero : getHeroes())
        if (orderInProgress(hero)
            && tryCreatePush(controller->getCurrentRecipe(hero)->executionTime, hero->lastItemRespawn))
            return;
}

// ---- Timers -------------------------------------------------------------------------------------------------------

bool MergeOrdersLogic::recalculateOrdersItem(Own<MergeCell> cell)
{
    const Content hero = contentOf(cell);
    if (!MergeRules::hasOrdersLogic(hero)) return false;
    // A due time equal to now counts as reached. Without a due time there is nothing to end.
    if (!hero->lastItemRespawn.isTimeSet() || hero->lastItemRespawn > BackendTime::Now()) return false;

    if (orderIsRecharging(hero))
        chargeHero(hero);
    else if (orderInProgress(hero))
        prepareOrderItemToIssuanceResources(hero);
    else
        return false;
    // The state has changed by now, so the idle view is refreshed from the new one. The end of a
    // rest is reported with the same move type as the end of an order.
    gameRunner->triggerFeatureUpdateIdleState(cell);
    mergeMechanics().onMoveMade(MergeMoveResult::createForCell(MoveType::HeroFinishOrder, cell));
    return true;
}

void MergeOrdersLogic::chargeHero(const Content& content)
{
    // The order is made empty before the controller is told, so that it does not find the hero
    // still recharging.
    setOrderState(*content, OrderState::None);
    controller->updateHero(content, mergeRules());
    controller->updateOrdersStatus();
}

void MergeOrdersLogic::prepareOrderItemToIssuanceResources(Content content)
{
    if (content) {
        // The count is filled before the state changes, because a completed order with no items
        // left is taken for one that is paid out, and its rest would begin.
        content->remainingItems = controller->getCurrentRecipe(content)->rewards->getFixedItemsCount();
        setOrderState(*content, OrderState::OrderCompleted);
        controller->updateOrdersStatus();
    }
    mergeMechanics().updateActiveTable();
}

// ---- Paying out ---------------------------------------------------------------------------------------------------

void MergeOrdersLogic::produceOrderRewards(Content content, Own<OrdersRecipe> currentRecipe)
{
    const auto cell = gameRunner->getCell(content);
    if (!cell) return;
    if (gameRunner->mergeProductionLogic->produceItemsToNearestCell(cell)) {
        controller->updateOrdersStatus();
        mergeMechanics().onMoveMade(MergeMoveResult::createForCell(MoveType::HeroProduceRewards, cell));
    }
    // While rewards are left, the steps below wait for a later tap, so the finished order is
    // logged and announced only after its last reward.
    if (content->remainingItems > 0) return;

    // The old notification is cancelled before the next is planned. Both use the same id, so the
    // other way round the new one would be lost.
    PushNotificationsManager::cancelNotification(NotificationsInfoHolder::PUSH_ID_ORDER_FINISHED);
    checkHeroesForPush();
    AnalyticsManager::Instance().logOrdersFinish(*currentRecipe);
    ControllersExtensions::registerFireEvent(
        *gameRunner, {TableEventType::OrdersFinish, static_cast<int>(currentRecipe->executionTime), cell});

    // The hero's view has usually begun the rest already, when it saw the last reward go.
    if (orderIsRecharging(content) && content->lastItemRespawn.isTimeSet()) return;
    // Doing this for a hero who already rests would start the rest anew and use up another short
    // one, which is why the return above comes first.
    rechargeOrderContent(content);
    mergeMechanics().updateActiveTable();
}

NewMergeItem MergeOrdersLogic::getNext(
    const Content& content, const MergeItem* preferredGeneratedItem, IElectorsController& electorsController) const
{
    // The index runs down to zero: with three rewards left the draws use 2, 1 and 0. It needs at
    // least one remaining item.
    const int index = content->remainingItems - 1;
    const NewMergeItem drawn = controller->getCurrentRecipe(content)->rewards->getNext(index, preferredGeneratedItem);
    return electorsController.resolve(drawn, content->id, index);
}

// ---- Resting ------------------------------------------------------------------------------------------------------

void MergeOrdersLogic::updateTimeConstraintForOrdersItem(const Content& content)
{
    // Once the rest has begun the order is no longer completed, so repeated refreshes do not
    // prolong it.
    if (orderCompleted(content) && content->remainingItems == 0) rechargeOrderContent(content);
}

void MergeOrdersLogic::rechargeOrderContent(const Content& content)
{
    if (MergeRules::hasOrdersLogic(content)) startRechargingHero(content);
    if (content->item->specialItemType == SpecialItemType::Factory) resetFactory(content);
}

// A new player's first rests are short. The tutorials' store counts them, so the count survives a restart.
void MergeOrdersLogic::startRechargingHero(const Content& content)
{
    TutorialManager& tutorials = TutorialManager::Instance();
    // Counts 0 to 4 give a rest of 5,000 ms, and from 5 on it is 60,000 ms. Only short rests raise
    // the count, so it is read before it is marked below.
    const bool isShort = tutorials.timesFinished(HERO_RECHARGE_TUTORIAL) < LOW_COOLDOWN_TIMES;
    const int64_t rest = isShort ? LOW_COOLDOWN_TIME : HEROES_RECHARGE_TIME;
    setOrderState(*content, OrderState::OrderRecharging, BackendTime::Now() + rest);
    if (isShort) tutorials.markAsFinished(HERO_RECHARGE_TUTORIAL);
}

void MergeOrdersLogic::resetFactory(const Content& content)
{
    // A factory does not rest: its order is empty again at once, with no due time.
    setOrderState(*content, OrderState::None);
    controller->updateOrdersStatus();
}

}
