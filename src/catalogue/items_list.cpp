/*
 * Builds the item catalogue: groups come in one by one, then a finishing pass completes them.
 * addGroup stores a group, numbers its items and indexes them by group id and by serialized id.
 * finish fills the draw lists, derives batch and selling values, and last puts replacements where
 * items were deleted or redirected. The lookups at the end give pointers to what the list holds,
 * or null for an unknown id.
 */
#include "catalogue/items_list.h"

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

// The order matters: the fixed item count may replace productionLimit, a locked chest takes that
// limit as the least size of its batch, and the batch is the base of minBatchSize.
void deriveBatch(MergeItem& item)
{
    if (item.producedItems && item.producedItems->getFixedItemsCount() > 0)
        item.productionLimit = item.producedItems->getFixedItemsCount();
    if (item.productionRenewals == ProductionRenewals::TimeConstrainedLockedChest)
        item.productionItemsInBatch = std::max(item.productionItemsInBatch, item.productionLimit);
    // A minBatchSize set by a builder stays. Otherwise it is a share of the batch, rounded with
    // halves going to the even number (2.5 gives 2, 3.5 gives 4) and raised to BATCH_MIN_SIZE, but
    // kept within the batch, which may be smaller than that minimum.
    if (item.productionItemsInBatch > 0 && item.minBatchSize == 0) {
        const float share = static_cast<float>(item.productionItemsInBatch) * ItemListBuilder::DEFAULT_MIN_BATCH_SIZE;
        item.minBatchSize = std::min(item.productionItemsInBatch,
            std::max(ItemListBuilder::BATCH_MIN_SIZE, static_cast<int>(std::nearbyint(share))));
    }
}

}

const ItemsList& ItemsList::Instance()
{
    // Built on the first call, while concurrent callers wait. If the constructor throws, the next
    // call tries again.
    static const ItemsList list;
    return list;
}

ItemsList::ItemsList(std::span<const ItemFamily> families)
{
    for (const ItemFamily& family : families) ItemListBuilder::addGroup(*this, family.itemGroup(), family.isObsolete);
    ItemListBuilder::finish(*this);
}

void ItemListBuilder::addGroup(ItemsList& list, MergeItemGroup newGroup, bool isObsolete)
{
    // groupsById and groupOrder keep the address of this element, so groups must be a container
    // that doesn't move its elements when it grows.
    MergeItemGroup& group = list.groups.emplace_back(std::move(newGroup));
    const float firstRarity = group.records.empty() ? 0 : group.records.front()->rarity;
    int level = 0;
    // Deleted records are numbered too, so marking an item as deleted doesn't shift the levels
    // above it.
    for (const auto& item : group.records) {
        item->groupId = group.id;
        item->level = level;
        // Level 0 is the base and must bring its own rarity. With a base of 2.5, a level 2 without
        // a rarity gets 2.5 times RARITY_FACTOR squared.
        if (!isObsolete && item->electorType == ElectorType::None && level > 0 && !item->hasRarity())
            item->rarity = static_cast<float>(std::pow(RARITY_FACTOR, level)) * firstRarity;
        group.isGeneratorGroup |= item->productionMode == ProductionMode::EnergyProduction;
        if (item->deletedItem) group.deletedItems.push_back(item.get());
        list.itemsByKey[item->serializeId()] = item.get();
        ++level;
    }
    // The records keep the deleted items, so the pointers in deletedItems and itemsByKey stay
    // valid.
    std::erase_if(group.items, [](const MergeItem* item) { return item->deletedItem; });

    const auto [known, isNew] = list.groupsById.try_emplace(group.id, &group);
    if (isNew) {
        list.groupOrder.push_back(&group);
    } else {
        // A later group with the same id takes the earlier one's place in the order. The earlier
        // one stays in groups, but finish doesn't visit it.
        std::ranges::replace(list.groupOrder, known->second, &group);
        known->second = &group;
    }
}

// Drop tables may name any group, whatever the order of registration, so they are completed when all groups are in.
void ItemListBuilder::finish(ItemsList& list)
{
    // Replacing waits until the loop over the groups has ended, so that the draw lists are built
    // from the groups as registered.
    std::vector<const MergeItem*> swaps;
    for (const MergeItemGroup* known : list.groupOrder) {
        MergeItemGroup& group = *list.groupsById.at(known->id);
        group.originalItems = group.items;
        for (const auto& item : group.records) {
            if (item->deletedItem) continue;
            try {
                buildDrawLists(*item, list);
            } catch (const std::exception& error) {
                throw std::runtime_error(fmt::format("{} (in {})", error.what(), item->serializeId()));
            }
            deriveBatch(*item);
            // Or-ed, so that a ban set by a builder, as for the energy bottles, stays.
            item->prohibitSelling |= getProhibitStatus(*item);
            item->allowSellingIfNotLast = isAllowSellingIfNotLast(*item, group);
            if (!item->replaceWithGroupId.empty()) swaps.push_back(item.get());
        }
        for (const auto& item : group.records) {
            // A deleted item is replaced by the top level of its own group, whatever replacement
            // it named.
            if (!item->deletedItem) continue;
            item->replaceWithGroupId = group.id;
            item->replaceWithLevel = group.getMaxLevel();
            swaps.push_back(item.get());
        }
    }
    for (const MergeItem* old : swaps) {
        const MergeItem* replacement = getItem(old->replaceWithGroupId, old->replaceWithLevel, list);
        if (!replacement)
            throw std::runtime_error(fmt::format("{} is to be replaced by {}:{}, which doesn't exist",
                old->serializeId(), old->replaceWithGroupId, old->replaceWithLevel));
        list.groupsById.at(old->groupId)->replaceElement(old->level, replacement);
        // From here on a lookup by the old id gives the replacement.
        list.itemsByKey[old->serializeId()] = replacement;
        list.renamed[old->serializeId()] = replacement->serializeId();
    }
}

const MergeItemGroup* ItemListBuilder::getGroup(std::string_view groupId, const ItemsList& list)
{
    const auto found = list.groupsById.find(groupId);
    return found == list.groupsById.end() ? nullptr : found->second;
}

const MergeItem* ItemListBuilder::getItem(std::string_view groupId, int level, const ItemsList& list)
{
    const MergeItemGroup* group = getGroup(groupId, list);
    return group ? group->getItemWithLevel(level) : nullptr;
}

const MergeItem* ItemListBuilder::getItem(const std::optional<MergeItemId>& id, const ItemsList& list)
{
    return id ? getItem(id->groupId, id->level, list) : nullptr;
}

const MergeItem* ItemListBuilder::getItemBySerializationId(const std::string& serializationId, const ItemsList& list)
{
    const auto found = list.itemsByKey.find(serializationId);
    return found == list.itemsByKey.end() ? nullptr : found->second;
}

std::string ItemListBuilder::getItemGroupTableId(
    std::string_view groupId, const std::string& currentTableId, const ItemsList& list)
{
    const MergeItemGroup* group = getGroup(groupId, list);
    // An unknown group, or one without a table of its own, stays with the caller's table.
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
