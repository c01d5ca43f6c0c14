/*
 * Works out which item produces a given one, and where on the board the player can best start to
 * get it. getParentItem finds the producer in the item lists. An ItemFinder then takes that
 * producer and the wanted item's group, and tries the leads from best to worst until one exists.
 * Its helpers return empty content for something that isn't on the board, so each step can test
 * the result directly.
 */
#include "popups/item_help/item_finder.h"

#include "board/model/items_list.h"
#include "board/model/merge_cell_content.h"
#include "board/tables/i_merge_table_controller.h"
#include "engine/core/log.h"

#include <algorithm>

namespace quarrytide {

namespace {

// Goes from the product's group to its parent group and takes the first factory or animal factory
// there. A missing group or parent id is logged, but a parent group that is unknown or has no
// factory just gives null.
const MergeItem* factoryOf(const MergeItem& product)
{
    const MergeItemGroup* group = ItemListBuilder::getGroup(product.groupId);
    if (!group || group->parentGroupId.empty()) {
        logException("Missing [PARENT ID] for item group: " + product.groupId);
        return nullptr;
    }
    if (const MergeItemGroup* parent = ItemListBuilder::getGroup(group->parentGroupId))
        for (const MergeItem* item : parent->items)
            if (item->specialItemType == SpecialItemType::Factory
                || item->specialItemType == SpecialItemType::AnimalFactory)
                return item;
    return nullptr;
}

// The items of a group, from the lowest level up.
std::span<const MergeItem* const> levelsOf(const std::string& groupId)
{
    if (const MergeItemGroup* group = ItemListBuilder::getGroup(groupId)) return group->items;
    logException("Unknown group occured.");
    return {};
}

// What clearing the obstacle can drop, in any of its phases.
std::vector<const MergeItem*> getAllProducingItems(const MergeItem& obstacle)
{
    std::vector<const MergeItem*> drops;
    if (!obstacle.removingPhase) return drops;
    for (const PhaseData& phase : obstacle.removingPhase->phases) {
        if (!phase.producedItems) continue;
        for (const MergeItem* drop : phase.producedItems->getProducedItems()) drops.push_back(drop);
    }
    return drops;
}

// Whether clearing the obstacle can drop an item of one of these groups.
bool isItemProducingNeedItem(const MergeItem& obstacle, const std::vector<std::string>& needToFindId)
{
    // Only the group is compared, so a drop matches whatever its level is.
    return std::ranges::any_of(getAllProducingItems(obstacle),
        [&](const MergeItem* drop) { return std::ranges::count(needToFindId, drop->groupId) > 0; });
}

// Either may be none. Of two contents of one level, the first wins.
Own<MergeCellContent> getItemLocationsWithHigherLvl(
    const Own<MergeCellContent>& first, const Own<MergeCellContent>& second)
{
    // Levels 3 and 5 give the second content, and 3 and 3 give the first. If one is none, the
    // other is returned, and no level is read from an empty content.
    return !first || (second && second->item->level > first->item->level) ? second : first;
}

}

const MergeItem* ItemFinder::getParentItem(const MergeItem& item)
{
    switch (item.mergeConsumableType) {
    case MergeConsumableType::AnimalProduct:
    case MergeConsumableType::FactoryProduct:
        return factoryOf(item);
    case MergeConsumableType::Crops:
        // A crop of level 3 comes from level 2 of its own group. Level 0 has nothing below it and
        // gives null.
        return item.level > 0 ? ItemListBuilder::getItem(item.groupId, item.level - 1) : ItemRef();
    default:
        return nullptr;
    }
}

// The finder keeps references, so it must not outlive the controller, the group or the producer.
ItemFinder::ItemFinder(
    const IMergeTableController& tableController, const MergeItemGroup& wantedGroup, const MergeItem& producer)
    : tableController(tableController)
    , wantedGroup(wantedGroup)
    , producer(producer)
{
}

std::optional<ItemFinder::ResultInfoData> ItemFinder::getCropsInfoData() const
{
    using enum FindResultMessage;
    if (const Content field = findItem(producer)) return {{field, FoundParentItemCrop}};
    // For a wanted crop of level 3 the producer has level 2: a plant of level 1 still needs
    // merging, while one of level 4 counts as a producer. On equal levels the wanted group wins
    // over its parent group.
    if (const Content plant =
            getItemLocationsWithHigherLvl(findGroupItem(wantedGroup.id), findGroupItem(wantedGroup.parentGroupId)))
        return {{plant, plant->item->level >= producer.level ? FoundParentItemCrop : FoundParentItemPartCrop}};
    if (const Content withered = findGroupItem(wantedGroup.linkedSubItemId)) return {{withered, FoundSubItemCrop}};
    return {};
}

std::optional<ItemFinder::ResultInfoData> ItemFinder::getFactoryInfoData() const
{
    using enum FindResultMessage;
    if (const Content factory = findItem(producer)) return {{factory, FoundParentItemFactory}};
    if (const Content part = findGroupItem(producer.groupId)) return {{part, FoundParentItemPartFactory}};
    if (const Content source = findSource()) return {{source, FoundParentSourceFactory}};
    if (wantedGroup.linkedMineId.empty()) return {};
    const Content mine = findMine();
    // A product with a linked mine gets a result even when no mine is on the board, so the caller
    // shows a message instead of the balloon hint.
    return {{mine, mine ? FoundParentMineFactory : FoundUnavaliableMineFactory}};
}

ItemFinder::Content ItemFinder::findItem(const MergeItem& item) const
{
    return tableController.getItemFromTable(item.serializeId());
}

// The group's highest level on the board. An empty id names no group.
ItemFinder::Content ItemFinder::findGroupItem(const std::string& groupId) const
{
    if (groupId.empty()) return nullptr;
    // The loop climbs through the levels, so the last hit is the highest: with levels 0, 2 and 5
    // on the board it returns 5.
    Content highest;
    for (const MergeItem* item : levelsOf(groupId))
        if (const Content found = findItem(*item)) highest = found;
    return highest;
}

// The group's lowest level on the board.
ItemFinder::Content ItemFinder::findAnyItemFromGroup(const std::string& groupId) const
{
    for (const MergeItem* item : levelsOf(groupId))
        if (const Content found = findItem(*item)) return found;
    return nullptr;
}

// The highest source on the board that drops pieces of the producer's chain.
ItemFinder::Content ItemFinder::findSource() const
{
    // The best so far is passed as the first content, so among sources of equal level the earlier
    // one stays.
    Content best;
    for (const std::string& sourceId : wantedGroup.linkedSourceId) {
        if (sourceId.empty()) continue;
        for (const MergeItem* source : levelsOf(sourceId))
            if (isItemProducingNeedItem(*source, {producer.groupId}))
                best = getItemLocationsWithHigherLvl(best, findItem(*source));
    }
    return best;
}

// A mine helps when some level of it drops one of the product's sources.
ItemFinder::Content ItemFinder::findMine() const
{
    const auto isShaftItemProducingNeedItem = [this](const MergeItem* mine) {
        return isItemProducingNeedItem(*mine, wantedGroup.linkedSourceId);
    };
    // This looks at the item lists, not at the board. One dropping level is enough for the whole
    // group, and the mine that is returned may be another level of it.
    const bool dropsSources = std::ranges::any_of(levelsOf(wantedGroup.linkedMineId), isShaftItemProducingNeedItem);
    return dropsSources ? findAnyItemFromGroup(wantedGroup.linkedMineId) : nullptr;
}

}
