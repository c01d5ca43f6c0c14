/*
 * Turns signals of the game into progress of the daily tasks. A handler subscribes in
 * onRegister(), works out an amount from each delivery and passes it to increaseProgress(), which
 * hands it to the manager under the task's kind. The manager must be set before the first
 * delivery, since it is used there without a check. Balances need the previous value to find a
 * difference, while the other signals are counted as they come.
 */
#include "shop/daily_objectives/progress_handlers.h"

#include "board/model/merge_item.h"
#include "shop/daily_objectives/daily_objectives_manager.h"

#include <utility>

namespace quarrytide {

namespace {
constexpr bool laterValuesOnly = true;

bool isIngredientItem(const MergeItem* item)
{
    using enum MergeConsumableType;
    // A move without a last item is treated as None, which matches none of the three kinds below.
    const MergeConsumableType type = item ? item->mergeConsumableType : None;
    return type == Crops || type == AnimalProduct || type == FactoryProduct;
}

bool isSourceItem(const MergeItem* item)
{
    return item && item->specialItemType == SpecialItemType::Source;
}
}

void DailyObjectivesProgressHandler::increaseProgress(int amount) const
{
    // handleSpend() sends a negative amount when a balance rises, and this test is what keeps it
    // from reducing the progress.
    if (amount > 0) manager->tryCompleteTask(taskInfo.actionType, amount);
}

// ---- Currencies and experience ------------------------------------------------------------------------------------

CurrencyProgressHandler::CurrencyProgressHandler(const CurrencyTask& task, Reaction handleAction)
    : DailyObjectivesProgressHandler(task.taskInfo)
    , currencyQuantity(task.currencyQuantity)
    , handleAction(handleAction)
{
}

void CurrencyProgressHandler::onRegister(const Ref<ISubjectContext>& context)
{
    // The balance at registration is the starting point, so a first change from 50 to 45 counts as
    // 5 and not as a difference from 0.
    previousQuantity = currencyQuantity.value();
    currencyQuantity.subscribe(
        context, [self = ownOf(*this)](int quantity) { (*self.*self->handleAction)(quantity); }, laterValuesOnly);
}

void CurrencyProgressHandler::handleSpend(int newQuantity)
{
    // The exchange stores the new balance and returns the old one. A fall from 100 to 93 counts 7.
    // A rise to 120 gives -27, which is dropped, but 120 is then the base for the next fall.
    increaseProgress(std::exchange(previousQuantity, newQuantity) - newQuantity);
}

void CurrencyProgressHandler::handleReceiveExperience(int newQuantity)
{
    // The base moves only upwards. From 200 to 230 counts 30, a drop to 210 and a return to 225
    // count nothing, and 240 then counts 10.
    if (newQuantity > previousQuantity) increaseProgress(newQuantity - std::exchange(previousQuantity, newQuantity));
}

// ---- Energy and the market ----------------------------------------------------------------------------------------

EnergyProgressHandler::EnergyProgressHandler(const EnergyTask& task)
    : DailyObjectivesProgressHandler(task.taskInfo)
    , onEnergyUsed(task.energyUsed)
{
}

void EnergyProgressHandler::onRegister(const Ref<ISubjectContext>& context)
{
    onEnergyUsed.subscribe(context, [self = ownOf(*this)](int used) { self->increaseProgress(used); }, laterValuesOnly);
}

MarketProgressHandler::MarketProgressHandler(const MarketTask& task)
    : DailyObjectivesProgressHandler(task.taskInfo)
    , onMarketPurchaseCrystal(task.onMarketPurchaseCrystal)
    , onMarketPurchaseCoins(task.onMarketPurchaseCoins)
{
}

void MarketProgressHandler::onRegister(const Ref<ISubjectContext>& context)
{
    // The number that comes with the signal is ignored, so each purchase counts as 1 in either
    // currency.
    const auto handleReceive = [self = ownOf(*this)] { self->increaseProgress(1); };
    onMarketPurchaseCrystal.subscribe(context, handleReceive, laterValuesOnly);
    onMarketPurchaseCoins.subscribe(context, handleReceive, laterValuesOnly);
}

// ---- Moves on the board -------------------------------------------------------------------------------------------

MergeMechanicsProgressHandler::MergeMechanicsProgressHandler(const MergeMechanicsTask& task)
    : DailyObjectivesProgressHandler(task.taskInfo)
    , currencyAction(task.currencyAction)
{
}

void MergeMechanicsProgressHandler::onRegister(const Ref<ISubjectContext>& context)
{
    currencyAction.subscribe(
        context, [self = ownOf(*this)](const MergeMoveResult& move) { self->handleReceive(move); }, laterValuesOnly);
}

void MergeMechanicsProgressHandler::handleReceive(const MergeMoveResult& moveResult) const
{
    // A move with 2 merges and 1 extra merge counts 3 for a Merge task and 1 for an ExtraMerge
    // task. For the other kinds a move counts once or not at all.
    if (taskInfo.actionType == TaskSpecialization::Merge)
        increaseProgress(moveResult.mergeCount + moveResult.extraMergeCount);
    else if (taskInfo.actionType == TaskSpecialization::ExtraMerge)
        increaseProgress(moveResult.extraMergeCount);
    else if (taskInfo.actionType == getDailyObjectivesMode(moveResult))
        increaseProgress(1);
}

TaskSpecialization MergeMechanicsProgressHandler::getDailyObjectivesMode(const MergeMoveResult& moveResult)
{
    using Kind = TaskSpecialization;
    switch (moveResult.moveType) {
    case MoveType::FlyBonusProduceItems:
        return Kind::CollectFlyBonus;
    case MoveType::BuildingStart:
        return Kind::StartBuilding;
    case MoveType::HeroProduceRewards:
        return Kind::CompleteOrders;
    case MoveType::CellConsumeContent:
        // Other things can be consumed from a cell too, so the item decides whether this was an
        // ingredient.
        return isIngredientItem(moveResult.lastItem) ? Kind::CollectIngredients : Kind::None;
    case MoveType::CellDeleteContent:
    case MoveType::SourceCleared: // The last chop, which takes the obstacle away.
        // Both moves count only when the item was a source, so deleting an ordinary item is no
        // chop.
        return isSourceItem(moveResult.lastItem) ? Kind::ChopObstacle : Kind::None;
    case MoveType::ChestOpened:
        return Kind::OpenAnyChest;
    default:
        // No row of the objectives table has the kind None, so these moves advance nothing.
        return Kind::None;
    }
}

}
