/*
 * Turns the items that a factory is charged with into experience, and the experience into a level,
 * a progress share and a production bonus. The total experience is the source; a level is the
 * number of whole spans in it, where a span depends on the factory's item and, for animal
 * factories, its complexity. Charging writes to the player's shared record and saves it, while
 * reading the progress may refresh the level without a save.
 */
#include "economy/orders/orders_controller.h"

#include "board/model/items_list.h"
#include "board/model/merge_cell_content.h"
#include "data/records/record_lists.h"
#include "economy/records/amounts.h"
#include "economy/records/player_orders.h"

#include <cmath>

// The experience and the levels of factories.
namespace quarrytide {

namespace {
// An item is worth 1, 3, 10, 30, 90 and so on, by its level.
int experienceOfItem(const MergeItem* item)
{
    if (!item) return 0;
    if (item->level < 2) return item->level < 1 ? 1 : 3;
    int experience = 10;
    // Level 4 takes two rounds: 10, 30, 90. An int holds the result up to level 19, which gives
    // 1291401630.
    for (int level = 2; level < item->level; ++level) experience *= 3;
    return experience;
}

// The best item that a factory can be charged with lies one level below it in its own group.
int getMaxPerItemExperience(const MergeItem& factory)
{
    // Where this is null, the experience and so the span become 0, which the functions below
    // handle.
    return experienceOfItem(ItemListBuilder::getItem(factory.groupId, factory.level - 1));
}

// The experience that one level of the factory takes.
int levelSpanOf(const MergeItem& factory)
{
    const bool isAnimalFactory = factory.specialItemType == SpecialItemType::AnimalFactory;
    // A factory of level 3 takes charges up to level 2, worth 10. With complexity 4 an animal
    // factory needs 40 for a level; the other kind needs 10.
    return (isAnimalFactory ? factory.complexity : 1) * getMaxPerItemExperience(factory);
}

int factoryLevelAt(int experience, int span)
{
    // With a span of 40, an experience of 95 gives level 2, and factoryProgressAt() gives 15 / 40
    // = 0.375. The test for 0 avoids a division by zero.
    return span == 0 ? 0 : experience / span;
}

float factoryProgressAt(int experience, int span)
{
    return span == 0 ? 0 : static_cast<float>(experience % span) / static_cast<float>(span);
}
}

Own<AnimalFactoryObject> OrdersController::getAnimalFactoryObject(const Guid& objectId) const
{
    return findRecord(playerOrders->animalFactories, &AnimalFactoryObject::objectId, objectId);
}

Own<OrderObject> OrdersController::getFactoryObject(const Guid& objectId) const
{
    return findRecord(playerOrders->factories, &OrderObject::objectId, objectId);
}

void OrdersController::updateAnimalFactory(const Guid& oldId, const Guid& newId)
{
    const auto factory = getAnimalFactoryObject(oldId);
    if (!factory) return;
    factory->objectId = newId;
    saveOnBackend();
}

void OrdersController::updateFactoryLevel(const Content& factoryContent, const Content& chargeContent)
{
    const MergeItem& item = *factoryContent->item;
    // Generic because the two kinds of factory have unrelated record types with the same two
    // fields. An unregistered factory is left alone.
    const auto charge = [&](const auto& factory, int maxLevel) {
        if (!factory) return;
        factory->factoryExperience = addAmount(factory->factoryExperience, experienceOfItem(chargeContent->item));
        // The level is computed anew from the total, so one charge can raise it by several levels.
        // Only the level is capped: with a span of 10, an experience of 55 would give 5 and is
        // held at 4, while the 55 is kept.
        factory->factoryLevel = std::min(factoryLevelAt(factory->factoryExperience, levelSpanOf(item)), maxLevel);
        saveOnBackend();
    };
    if (item.specialItemType == SpecialItemType::AnimalFactory)
        charge(getAnimalFactoryObject(factoryContent->id), std::numeric_limits<int>::max());
    else if (item.specialItemType == SpecialItemType::Factory)
        charge(getFactoryObject(factoryContent->id), MAX_FACTORY_LEVEL);
}

float OrdersController::getFactoryProgress(const Content& factoryContent)
{
    const MergeItem& item = *factoryContent->item;
    const int span = levelSpanOf(item);
    if (item.specialItemType == SpecialItemType::AnimalFactory) {
        const auto factory = getAnimalFactoryObject(factoryContent->id);
        if (!factory) return 0;
        factory->factoryLevel = factoryLevelAt(factory->factoryExperience, span); // Old saves counted in other spans.
        return factoryProgressAt(factory->factoryExperience, span);
    }
    const auto factory = getFactoryObject(factoryContent->id);
    if (!factory || item.specialItemType != SpecialItemType::Factory) return 0;
    // At the highest level the bar stays full, although the experience may go on growing.
    return factory->factoryLevel >= MAX_FACTORY_LEVEL ? 1 : factoryProgressAt(factory->factoryExperience, span);
}

int OrdersController::getAnimalFactoryProductionBonus(const Content& factoryContent) const
{
    const auto factory = getAnimalFactoryObject(factoryContent->id);
    // Half a span earns one item: a span of 40 gives one for each 20, so an experience of 95
    // yields 4.
    const float perBonusItem = static_cast<float>(levelSpanOf(*factoryContent->item)) * ANIMAL_FACTORY_BONUS_FRACTION;
    if (!factory || perBonusItem == 0) return 0;
    return static_cast<int>(std::floor(static_cast<float>(factory->factoryExperience) / perBonusItem));
}

}
