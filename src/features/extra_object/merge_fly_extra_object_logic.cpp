/*
 * Watches merges for items worth selling and flies a copy of such an item away until it is bought
 * or its flight ends. A merge leads through recalculateExtraObject to launchFlyBonus, and a tap
 * leads through a planned route to offerItem and releaseResult. launchedExtraObject holds the
 * items whose kind is taken. An entry goes in before the launch and comes out in
 * extraObjectReachedMapEdge, which serves a purchase as well as the end of a flight.
 */
#include "features/extra_object/merge_fly_extra_object_logic.h"

#include "backend/config/game_features.h"
#include "board/electors/i_electors_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/merge_table.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_controller.h"
#include "data/translations/translation.h"
#include "features/extra_object/extra_object_bonus_route.h"
#include "features/fly_bonus/fly_bonus_renderer.h"
#include "services/analytics/analytics_manager.h"

#include <algorithm>

namespace quarrytide {

namespace {
using ExtraObjectAction = AnalyticsManager::ExtraObjectAction;

// These texts are translated only in offerItem, when the pop-up is about to open.
constexpr auto rvOperationTitle = _("Extra bonus");
constexpr auto rvOperationInfo = _("Would you like to buy one more piece?");
constexpr float extraObjectHeight = 6; // In board units above the ground.

// The merge isn't saved yet, so the table's controller would miss the new item.
int countOnBoard(const MergeGameRunner& runner, const MergeItem* item)
{
    int count = 0;
    for (const auto& [point, cell] : runner.table->cells) {
        // A cell that is part of another one is left out, so an item spread over several cells
        // counts once. Blocked content doesn't count.
        const auto content = cell->partOf ? nullptr : cell->content();
        if (content && content->item->Equals(item) && !runner.mergeRules().isBlockedContent(cell)) ++count;
    }
    return count;
}
}

void MergeFlyExtraObjectLogic::onGameStart(Ref<MergeGameRunner> gameRunner)
{
    FlyBonusBase::onGameStart(gameRunner);
    // The base has just dropped the objects of the last visit. Their kinds must be free again, or
    // they could not be offered on this one.
    launchedExtraObject.clear();
}

// ---- Launching ----------------------------------------------------------------------------------------------------

bool MergeFlyExtraObjectLogic::onMergeMove(
    const std::vector<Own<MergeCellContent>>& newContent, const Own<MergeCell>& toCell)
{
    // Only the first new content is looked at, so a merge launches one object at most.
    return !newContent.empty() && recalculateExtraObject(newContent.front(), toCell->coordinates);
}

bool MergeFlyExtraObjectLogic::recalculateExtraObject(
    const Own<MergeCellContent>& newCellContent, MergePoint cellCoordinates)
{
    if (!newCellContent || !isWorthOffering(newCellContent->item)) return false;

    const ItemRef item = newCellContent->item;
    launchedExtraObject.push_back(item);
    AnalyticsManager::Instance().logExtraObjectAction(ExtraObjectAction::Appear, *item);
    const Vector2 point = cellCoordinates;
    launchFlyBonus({point.x, point.y, 0}, {.flyBonusType = FlyBonusType::ExtraObject, .extraObjectItem = item});
    return true;
}

bool MergeFlyExtraObjectLogic::isWorthOffering(const MergeItem* item) const
{
    if (!GameFeatures::flyExtraBonus || !MergeRules::canBeUsedForExtraObject(item)) return false;
    if (std::ranges::find(launchedExtraObject, item) != launchedExtraObject.end()) return false;
    // With the limit at 4, three equal items are too few and the fourth brings the offer.
    return countOnBoard(*runner, item) >= ITEMS_TO_LAUNCH_EXTRA_OBJECT;
}

void MergeFlyExtraObjectLogic::launchFlyBonus(Vector3 position, const ExtraObjectInfo& info)
{
    if (!canLaunch()) return;
    // A board point has its second coordinate in y, but in the world y is the height, so {12, 7,
    // 0} becomes {12, 6, 7}.
    const auto balloon = createRenderer(info, {position.x, extraObjectHeight, position.y});
    // This cancels a pending flight, so it has to come before launchFlyingAnimation. The flight
    // waits 2 seconds, in which the sinking of 0.75 seconds can end.
    balloon->launchExtraObjectSpawnAnimation(0);
    balloon->launchFlyingAnimation(2, targetPos, 1, [this](auto arrived) { extraObjectReachedMapEdge(arrived); });
    balloon->setItemOffset(static_cast<float>(info.extraObjectItem->extraObjectOffsetY));
    addRenderer(balloon);
}

void MergeFlyExtraObjectLogic::extraObjectReachedMapEdge(Ref<FlyBonusRenderer> renderer)
{
    // An object that was removed before must not free its kind again, because a newer object of
    // that kind may be in the air.
    if (!isInFlight(renderer)) return;
    const MergeItem* item = renderer->extraObject->extraObjectItem;
    std::erase(launchedExtraObject, item);
    removeRenderer(renderer);
}

// ---- The offer ----------------------------------------------------------------------------------------------------

void MergeFlyExtraObjectLogic::clickedOnBonus(Ref<FlyBonusRenderer> renderer)
{
    if (!isInFlight(renderer)) return;
    renderer->noteTap();
    AnalyticsManager::Instance().logExtraObjectAction(
        ExtraObjectAction::BuyOutClick, *renderer->extraObject->extraObjectItem);
    GameScene::activeScene()->planRouteIfNotScheduled("ClickedOnExtraObject", runner->gameRunnerContext,
        [self = Ref(this), renderer] { return self->offerItem(renderer); });
}

Task<> MergeFlyExtraObjectLogic::offerItem(Ref<FlyBonusRenderer> renderer)
{
    // The tap only plans the route, so the object may be gone by the time this runs.
    if (!isInFlight(renderer)) co_return;
    // A copy, because the item and the tapped point are still needed after the pop-up, whatever
    // has become of the object.
    const ExtraObjectInfo info = *renderer->extraObject;
    const ExtraObjectBonusPopUp::Params params{
        Translation::_(rvOperationTitle), Translation::_(rvOperationInfo), info.extraObjectItem};
    releaseResult(
        co_await ExtraObjectBonusRoute::startRouteAsync(params, GameScene::activeScene(), runner), renderer, info);
}

// An item that finds no free cell comes in a parcel, because it is paid for.
void MergeFlyExtraObjectLogic::releaseResult(bool isBought, Ref<FlyBonusRenderer> renderer, const ExtraObjectInfo& info)
{
    const ItemRef item = info.extraObjectItem;
    // Without a purchase the object is left in flight and its kind stays taken.
    if (isBought) {
        extraObjectReachedMapEdge(renderer);
        const Vector2 from{info.fromPosition.x, info.fromPosition.y};
        if (!runner->mergeMechanics->produceFlyBonusItems(from, item, MoveType::ExtraObjectProduceItems))
            runner->tableController->addItemsToObjectDelivery(
                runner->getController<IElectorsController>(), {MergeItemQuantity::set(1, item)});
    }
    AnalyticsManager::Instance().logExtraObjectAction(
        isBought ? ExtraObjectAction::BuyOutFinishedCrystals : ExtraObjectAction::BuyOutFailed, *item);
    playClickFeedback();
}

}
