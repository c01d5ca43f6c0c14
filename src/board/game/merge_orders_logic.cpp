/*
 * Collects the finished heroes and factories from the table and registers them with the orders
 * controller, at the start of the game and again after each move on the table. The getters hand
 * out copies of those lists and collect them first if nobody has yet. The rest reads the state of
 * an order from the content's production counter and sorts ingredients by whether they are order
 * items.
 */
#include "board/game/merge_orders_logic.h"

#include "board/controllers/i_orders_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/model/merge_table.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_controller.h"
#include "data/records/record_lists.h"

namespace quarrytide {

namespace {
// An order has no field of its own: its state is a marker stored in remainingProductionLimit. One
// field holds one marker, so no two of the order states can be true at once. The content must not
// be null.
bool orderStateIs(const Own<MergeCellContent>& content, MergeCellContentProductionMarkers state)
{
    return content->remainingProductionLimit == static_cast<int>(state);
}
}

MergeOrdersLogic::MergeOrdersLogic(Ref<MergeGameRunner> gameRunner)
    : BoardLogic(gameRunner)
    , controller(gameRunner->getController<IOrdersController>())
    , tableController(gameRunner->tableController)
{
}

void MergeOrdersLogic::onGameStart()
{
    tableController->moveOnTable().subscribe(gameRunner->gameRunnerContext, [this] { updateHeroesAndFactories(); });
    // This direct call fills the lists without waiting for the first move.
    updateHeroesAndFactories();
}

// ---- Heroes and factories -----------------------------------------------------------------------------------------

std::vector<MergeOrdersLogic::Content> MergeOrdersLogic::getHeroes()
{
    // The optional stands for both lists. An empty list that has been collected counts as known
    // and causes no new search.
    if (!heroes) updateHeroesAndFactories();
    return *heroes;
}

std::vector<MergeOrdersLogic::Content> MergeOrdersLogic::getFactories()
{
    if (!heroes) updateHeroesAndFactories();
    return factories;
}

// The lists are in place before anybody is registered, because those who hear of a new hero look for it there.
void MergeOrdersLogic::updateHeroesAndFactories()
{
    heroes = findAllHeroesOrFactoriesOnTable(SpecialItemType::Hero);
    factories = findAllHeroesOrFactoriesOnTable(SpecialItemType::Factory);
    // Animal factories are registered too, but neither list keeps them. The braces copy the lists,
    // so a rebuild during registration would not disturb the loop.
    for (const auto& list : {*heroes, factories, findAllHeroesOrFactoriesOnTable(SpecialItemType::AnimalFactory)})
        for (const Content& content : list) controller->addOrderObject(content, mergeRules());
}

std::vector<MergeOrdersLogic::Content> MergeOrdersLogic::findAllHeroesOrFactoriesOnTable(
    SpecialItemType specialItemType) const
{
    std::vector<Content> found;
    const auto isOfType = [=](const MergeItem& item) { return item.specialItemType == specialItemType; };
    for (const MergePoint point : tableController->getItemLocationsWithMatchingConditions(isOfType)) {
        const Own<MergeCell> cell = table().getCell(point);
        const Content content = cell ? cell->content() : nullptr;
        // The check by id keeps a content that is reached through several points from being listed
        // twice.
        if (content && !isUnderConstruction(content) && !findRecord(found, &MergeCellContent::id, content->id))
            found.push_back(content);
    }
    return found;
}

bool MergeOrdersLogic::isUnderConstruction(const Content& content)
{
    // Content without any building logic is never under construction, so it passes into the lists
    // at once.
    return MergeRules::hasAnyBuildingLogic(content) && !MergeRules::isBuildingConstructed(content);
}

int MergeOrdersLogic::getProductionAmountForAnimalFactory(const Content& content) const
{
    return content->item->productionItemsInBatch + controller->getAnimalFactoryProductionBonus(content);
}

void MergeOrdersLogic::updateAnimalFactory(const Guid& oldId, const Content& content)
{
    controller->updateAnimalFactory(oldId, content->id);
}

// The hero is registered under its new id after the move. Its old record would stay in the player's for ever.
void MergeOrdersLogic::updateHero(const Guid& oldId, const Content& content)
{
    // With an unchanged id the record is still the hero's current one and has to stay.
    if (content->id != oldId) controller->forgetHero(oldId);
}

// ---- The state of an order ----------------------------------------------------------------------------------------

bool MergeOrdersLogic::orderIsEmpty(const Content& content)
{
    return orderStateIs(content, MergeCellContentProductionMarkers::None);
}

bool MergeOrdersLogic::orderIsRecharging(const Content& content)
{
    return orderStateIs(content, MergeCellContentProductionMarkers::OrderRecharging);
}

bool MergeOrdersLogic::orderInProgress(const Content& content)
{
    return orderStateIs(content, MergeCellContentProductionMarkers::OrderInProgress);
}

bool MergeOrdersLogic::orderCompleted(const Content& content)
{
    return orderStateIs(content, MergeCellContentProductionMarkers::OrderCompleted);
}

// ---- Ingredients --------------------------------------------------------------------------------------------------

bool MergeOrdersLogic::isHeroesRecipeRequireCrops()
{
    // One hero without enough crops is enough for true, and the search stops there. Without heroes
    // the answer is false.
    return std::ranges::any_of(getHeroes(), [this](const Content& hero) {
        return !controller->hasEnoughSpecialTypeIngredientsForRecipe(hero, MergeConsumableType::Crops);
    });
}

bool MergeOrdersLogic::isValidOrderItem(const MergeItemQuantity& ingredient)
{
    const auto item = ingredient.item();
    // An ingredient whose item is missing is not valid, so it ends up among the non-valid ones.
    return item && MergeRules::isOrderItem(item->mergeConsumableType);
}

std::vector<MergeItemQuantity> MergeOrdersLogic::getValidateIngredientsAndOrders(std::vector<MergeItemQuantity> list)
{
    // The list is a copy, so the caller's own stays whole. This method and the next split it
    // without overlap: of five ingredients with three order items, this one returns the three and
    // the other the remaining two, in their old order.
    std::erase_if(list, isNotValidOrderItem);
    return list;
}

std::vector<MergeItemQuantity> MergeOrdersLogic::getNonValidateIngredientsAndOrders(std::vector<MergeItemQuantity> list)
{
    std::erase_if(list, isValidOrderItem);
    return list;
}

}
