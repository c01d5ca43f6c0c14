/*
 * Builds the registry in two passes and answers look-ups in it. The first pass, addGroup, numbers
 * the records of each family and indexes them by group id and stored key. The second, finish,
 * completes draw lists, batch sizes and selling flags, and then points deleted and replaced items
 * at their replacements. Look-ups by group and level go through the group, while those by stored
 * key use the key index, which still knows the old keys.
 */
#include "board/model/items_list.h"

#include "engine/core/log.h"
#include "engine/core/numbers.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <stdexcept>

namespace quarrytide {

namespace {

void buildDrawLists(MergeItem& item, const ItemsList& list)
{
    if (item.producedItems) item.producedItems->generateProbabilityPairs(list);
    if (item.producedItemsSets)
        for (MergeProducedItems& set : item.producedItemsSets->producedSets) set.generateProbabilityPairs(list);
    if (item.removingPhase)
        for (PhaseData& phase : item.removingPhase->phases)
            if (phase.producedItems) phase.producedItems->generateProbabilityPairs(list);
    if (item.requiredItems) item.requiredItems->getProbabilityPairs(list);
}

// The order matters, as each step feeds the next: fixed items set the limit, the limit can raise
// the batch of a locked chest, and the batch gives the minimum. With 7 fixed items and no larger
// batch set, limit and batch become 7; a quarter is 1.75, rounded to 2 and raised to 3. A batch of
// 20 gives 5, and a batch of 2 gives 2, since the minimum can't exceed the batch.
void deriveBatch(MergeItem& item)
{
    if (item.producedItems && item.producedItems->getFixedItemsCount() > 0)
        item.productionLimit = item.producedItems->getFixedItemsCount();
    if (item.productionRenewals == ProductionRenewals::TimeConstrainedLockedChest)
        item.productionItemsInBatch = std::max(item.productionItemsInBatch, item.productionLimit);
    if (item.productionItemsInBatch > 0 && item.minBatchSize == 0) {
        const float share = static_cast<float>(item.productionItemsInBatch) * ItemListBuilder::DEFAULT_MIN_BATCH_SIZE;
        item.minBatchSize =
            std::min(item.productionItemsInBatch, std::max(ItemListBuilder::BATCH_MIN_SIZE, roundToInt(share)));
    }
}

void finishItem(MergeItem& item, const MergeItemGroup& group, const ItemsList& list)
{
    try {
        buildDrawLists(item, list);
    } catch (const std::exception&) {
        logError(fmt::format("The drops of {} can't be completed", item.serializeId()));
        // Thrown on after the log has named the item, so a registry with incomplete drops is never
        // finished.
        throw;
    }
    deriveBatch(item);
    // The |= keeps a prohibition that the catalogue has set itself.
    item.prohibitSelling |= ItemListBuilder::getProhibitStatus(item);
    // Needs the group's final isGeneratorGroup, which one energy producer at any level sets, so
    // this can't move into the loop of addGroup.
    item.allowSellingIfNotLast = ItemListBuilder::isAllowSellingIfNotLast(item, group);
}

}

const ItemsList& ItemsList::Instance()
{
    // Code that runs during the build must pass the list along, as finish does. Calling Instance()
    // again while this static is being initialised is undefined behaviour.
    static const ItemsList list;
    return list;
}

ItemsList::ItemsList(std::span<const ItemFamily> families)
{
    for (const ItemFamily& family : families) ItemListBuilder::addGroup(*this, family.itemGroup(), family.isObsolete);
    ItemListBuilder::finish(*this);
}

void ItemListBuilder::addGroup(ItemsList& list, MergeItemGroup group, bool isObsolete)
{
    const float firstRarity = group.records.empty() ? 0 : group.records.front()->rarity;
    int level = 0;
    for (const auto& item : group.records) {
        item->groupId = group.id;
        // Deleted records take up a level too, so those after them keep their numbers.
        item->level = level;
        // Rarity grows by 2.5 per level from that of the first record: 8 at level 0 gives 8 * 2.5
        // * 2.5 = 50 at level 2. An item with a rarity or an elector of its own is left as it is.
        if (!isObsolete && item->electorType == ElectorType::None && level > 0 && !item->hasRarity())
            item->rarity = std::pow(RARITY_FACTOR, static_cast<float>(level)) * firstRarity;
        group.isGeneratorGroup |= item->productionMode == ProductionMode::EnergyProduction;
        if (item->deletedItem) group.deletedItems.push_back(item.get());
        list.itemsByKey.set(item->serializeId(), item.get());
        ++level;
    }
    // Only the list of current items loses them; the records still own them, and their keys stay
    // indexed.
    std::erase_if(group.items, [](const MergeItem* item) { return item->deletedItem; });

    const auto known = std::ranges::find(list.groups, group.id, &MergeItemGroup::id);
    if (known == list.groups.end()) {
        // Adding at the end of a deque doesn't move its elements, so the pointers in groupsById
        // stay valid.
        const MergeItemGroup& added = list.groups.emplace_back(std::move(group));
        list.groupsById.set(added.id, &added);
    } else {
        // The new group goes into the old one's slot, so the pointer in groupsById stays right.
        // The old group is kept alive, because itemsByKey may still point to its items.
        list.displaced.push_back(std::exchange(*known, std::move(group)));
    }
}

// Drop tables may name any group, whatever the order of registration, so they are completed when all groups are in.
void ItemListBuilder::finish(ItemsList& list)
{
    std::vector<std::pair<MergeItemGroup*, const MergeItem*>> swaps;
    for (MergeItemGroup& group : list.groups) {
        // Taken before the swaps, so this list keeps the items that are replaced below.
        group.originalItems = group.items;
        for (const auto& item : group.records) {
            if (item->deletedItem) {
                // A deleted item gives way to the highest level of its own group, whatever
                // replacement it named.
                item->replaceWithGroupId = group.id;
                item->replaceWithLevel = group.getMaxLevel();
            } else {
                finishItem(*item, group, list);
            }
            if (!item->replaceWithGroupId.empty()) swaps.emplace_back(&group, item.get());
        }
    }
    // Swaps wait until every group has been walked, so that all of them start from finished
    // groups.
    for (const auto& [group, old] : swaps) {
        const MergeItem* replacement = getItem(old->replaceWithGroupId, old->replaceWithLevel, list);
        if (!replacement)
            throw std::runtime_error(fmt::format("{} is to be replaced by {}:{}, which doesn't exist",
                old->serializeId(), old->replaceWithGroupId, old->replaceWithLevel));
        group->replaceElement(old->level, replacement);
        // The old key now leads to the replacement, so a save that carries it still loads.
        list.itemsByKey.set(old->serializeId(), replacement);
        list.renamed.set(old->serializeId(), replacement->serializeId());
    }
}

const MergeItemGroup* ItemListBuilder::getGroup(std::string_view groupId, const ItemsList& list)
{
    const auto* group = list.groupsById.get(groupId);
    return group ? *group : nullptr;
}

ItemRef ItemListBuilder::getItem(std::string_view groupId, int level, const ItemsList& list)
{
    const MergeItemGroup* group = getGroup(groupId, list);
    return group ? group->getItemWithLevel(level) : nullptr;
}

ItemRef ItemListBuilder::getItem(const std::optional<MergeItemId>& id, const ItemsList& list)
{
    return id ? getItem(id->groupId, id->level, list) : nullptr;
}

ItemRef ItemListBuilder::getItemBySerializationId(std::string_view serializationId, const ItemsList& list)
{
    const auto* item = list.itemsByKey.get(serializationId);
    return item ? *item : nullptr;
}

std::string ItemListBuilder::getItemGroupTableId(
    std::string_view groupId, const std::string& currentTableId, const ItemsList& list)
{
    const MergeItemGroup* group = getGroup(groupId, list);
    // An unknown group gets the current table too, just like a group without a table of its own.
    return group && !group->itemGroupTableId.empty() ? group->itemGroupTableId : currentTableId;
}

bool ItemListBuilder::isAllowSellingIfNotLast(const MergeItem& item, const MergeItemGroup& itemGroup)
{
    return item.productionMode == ProductionMode::EnergyProduction || itemGroup.isGeneratorGroup;
}

bool ItemListBuilder::getProhibitStatus(const MergeItem& item)
{
    return !item.allowSelling && item.giftOnly;
}

}
