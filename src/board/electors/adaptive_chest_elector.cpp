/*
 * Picks one chest by looking at which factories already stand on the table. Each call for items
 * recounts them, stores the count as the elector's state and uses it as an index into the ordered
 * chests, so nobody has to announce a new factory. The table must have been handed over through
 * init() first, since the count asks it for item locations.
 */
#include "board/electors/adaptive_chest_elector.h"

#include "board/model/merge_content_lists.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_controller.h"
#include "engine/core/log.h"

namespace quarrytide {

MainAdaptiveChestElector::MainAdaptiveChestElector()
    : AdaptiveChestElector({"wood-chest", "brick-chest", "bamboo-chest", "glass-chest", "metal-tile-chest",
          "concrete-chest", "hay-chest", "iron-chest", "sandstone-chest", "beehive-chest"})
{
}

SecondAdaptiveChestElector::SecondAdaptiveChestElector()
    : AdaptiveChestElector({"banana-chest", "reed-chest"})
{
}

AdaptiveChestElector::AdaptiveChestElector(std::initializer_list<const char*> chestGroups)
{
    // The order of the names is the order of the offers, because the state indexes this list.
    for (const char* group : chestGroups) orderedChests.push_back(getItem(group, 0));
}

IElector::Items AdaptiveChestElector::getAdaptiveItems(int overstepFromCurrent)
{
    updateChestFactoryQuantity();
    const int last = static_cast<int>(orderedChests.size()) - 1;
    // For the main island a state of 3 gives glass-chest; a state of 10 is clamped to 9 and gives
    // beehive-chest.
    return {orderedChests[std::clamp(getCurrentState() + overstepFromCurrent, 0, last)]};
}

const MergeItem* AdaptiveChestElector::adaptItem(const MergeItem* item)
{
    const std::string& group = getAdaptiveItems(0).front()->groupId;
    const MergeItem* chest = getItem(group, item->level);
    return chest ? chest : getTopItem(group);
}

bool AdaptiveChestElector::isFactoryBuild(
    const std::vector<MergePoint>& points, const IMergeTableController& controller, const MergeItem* factory)
{
    const Own<MergeTable> table = controller.lastTable().value();
    for (const MergePoint point : points)
        if (isItemInCell(*table, point, factory)) return MergeRules::stepWiseBuildingCompleted(table->getCell(point));
    return false;
}

void AdaptiveChestElector::updateChestFactoryQuantity()
{
    int factories = 0;
    for (const MergeItem* chest : orderedChests) {
        const MergeItem* factory = getTopItem(chest->mainChestForItemGroup);
        const size_t copies = tableController()->getItemLocations(factory).size();
        // The first gap ends the count: with the animal factories of chests 0, 1 and 3 standing,
        // the state is 2.
        if (copies == 0) break;
        if (copies > 1) logException("TODO Migration - Was more than one " + factory->serializeId() + "!");
        if (factory->specialItemType == SpecialItemType::AnimalFactory) ++factories;
    }
    updateContent(factories);
}

}
