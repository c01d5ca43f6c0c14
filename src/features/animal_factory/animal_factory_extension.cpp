/*
 * Runs the cycle of a factory: a tap pays out the batch, the rest begins, and rechargeCell fills
 * the factory again when the rest is over. The state lies in the cell's content, as remainingItems
 * and lastItemRespawn, while isPayingOut keeps a refill from slipping in between payout and rest.
 * Deliveries take a separate path through performCustomMerge.
 */
#include "features/animal_factory/animal_factory_extension.h"

#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_orders_logic.h"
#include "board/rules/merge_rules.h"
#include "features/step_wise/step_wise_building_extension.h"
#include "features/work/item_timer.h"
#include "popups/complete_now/complete_now_route.h"
#include "runtime/util/scope_exit.h"
#include "services/pushes/push_notifications_manager.h"
#include "world/feedback/merge_animations_logic.h"

namespace quarrytide {

bool AnimalFactoryExtension::isCorrectFeature(const Own<MergeCellContent>& content) const
{
    return content && content->item->specialItemType == SpecialItemType::AnimalFactory
        && MergeRules::isBuildingConstructed(content);
}

bool AnimalFactoryExtension::onCellClick(const Own<MergeCell>& cell, CellClickType, Ref<CellContentRenderer>)
{
    const auto factory = contentOf(cell);
    if (!factory) return false;

    // A running timer comes first, and a tap then offers to complete it. Otherwise a payout is
    // tried only with items left, and the rest begins only if payOut returns true.
    if (ItemTimer::runs(*factory))
        startCompleteNow(factory);
    else if (factory->remainingItems > 0 && payOut(cell))
        startResting(cell);
    refreshPointer(cell);
    return false;
}

void AnimalFactoryExtension::startCompleteNow(const Own<MergeCellContent>& factory) const
{
    CompleteNowRoute::plan("AnimalFactory_CompleteNow", gameRunner, factory);
}

// The last item refreshes the factory before its rest has begun. The next batch must still wait for the rest's end.
bool AnimalFactoryExtension::payOut(const Own<MergeCell>& cell)
{
    isPayingOut = true;
    // The guard clears the flag on every way out. If it stayed set, rechargeCell would refuse each
    // later refill.
    const ScopeExit done([this] { isPayingOut = false; });
    return mergeMechanics().produceItemsOnClick(cell);
}

void AnimalFactoryExtension::startResting(const Own<MergeCell>& cell) const
{
    const auto factory = contentOf(cell);
    // This is the end of the rest and not its start: a tap at 12:00 with a respawn of 30 minutes
    // stores 12:30. It is set before the notification, which is scheduled for the same time.
    factory->lastItemRespawn = BackendTime::Now() + factory->item->productionBatchRespawn;
    PushNotificationsManager::scheduleSimpleNotification(NotificationsInfoHolder::PUSH_ID_PRODUCTION_BUILDINGS,
        factory->lastItemRespawn, NotificationsInfoHolder::productionBuildings);
    mergeMechanics().updateActiveTable();
    refresh(cell);
}

bool AnimalFactoryExtension::rechargeCell(const Own<MergeCell>& cell)
{
    const auto factory = contentOf(cell);
    // A factory that still holds items isn't topped up: with 2 left it stays at 2, even if its
    // timer is over.
    if (!factory || isPayingOut || !ItemTimer::isOver(*factory) || factory->remainingItems != 0) return false;

    // useEnergy is asked only for energy items. If it refuses, remainingItems stays 0, so a later
    // call can try again.
    if (!MergeRules::isEnergyItem(factory->item) || mergeMechanics().useEnergy(cell))
        factory->remainingItems = gameRunner->mergeOrdersLogic->getProductionAmountForAnimalFactory(factory);
    remindOfNextTimer(
        NotificationsInfoHolder::PUSH_ID_PRODUCTION_BUILDINGS, NotificationsInfoHolder::productionBuildings);
    return true;
}

CustomMergeResult AnimalFactoryExtension::performCustomMerge(
    const Own<MergeCell>& fromCell, const Own<MergeCell>& toCell)
{
    const auto deliveries = as<StepWiseBuildingExtension>(stepWiseBuildingExtension);
    // Without the deliveries' extension, or when it turns the item down, the answer is Unknown and
    // none of the steps below run.
    if (!deliveries || !deliveries->tryToBuild(contentOf(fromCell), toCell)) return CustomMergeResult::Unknown;

    deliveries->updateStepWiseBuilding(toCell);
    forget(gameRunner->animationsLogic->startAnimalFactoryProductAnimation(contentOf(toCell)));
    mergeMechanics().onMoveMade(MergeMoveResult::createForCell(MoveType::StepWiseBuild, toCell));
    return CustomMergeResult::DestroyContent;
}

}
