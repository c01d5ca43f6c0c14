/*
 * Turns drop tables into weighted entries and draws new items from them. generateProbabilityPairs
 * must run first, since the draws, the rarest-drop preview and the list of products all read the
 * entries it builds. Weighted tables pick by a target number below the total weight, while fixed
 * lists pick by the creating index. Both kinds of getNext end in draw and differ only in where the
 * target comes from: a seed that can be replayed, or a fresh random number.
 */
#include "board/model/merge_produced_items.h"

#include "board/model/items_list.h"
#include "board/model/merge_cell_content.h"
#include "board/model/merge_item.h"
#include "board/model/seeded_random.h"
#include "engine/core/log.h"
#include "runtime/util/u_random.h"

#include <algorithm>
#include <fmt/format.h>
#include <numeric>
#include <stdexcept>

namespace quarrytide {

namespace {

// An unknown group throws and stops the building of the table, whereas a missing level of a known
// group is only logged.
const MergeItemGroup& registeredGroup(const std::string& groupId, const ItemsList& allItems)
{
    const MergeItemGroup* group = ItemListBuilder::getGroup(groupId, allItems);
    if (!group) throw std::runtime_error(fmt::format("GroupId: {} is not found", groupId));
    return *group;
}

// A level that the group lacks is an error of the data; it draws like a blank.
const MergeItem* levelOrBlank(const MergeItemGroup& group, int level)
{
    // A negative level is a deliberate blank, so it isn't logged.
    if (level < 0) return &MergeItem::DullItem;
    if (const MergeItem* item = group.getItemWithLevel(level)) return item;
    logError(fmt::format("A drop table names {}:{}, which doesn't exist", group.id, level));
    return &MergeItem::DullItem;
}

}

std::vector<ItemProbabilityPair> ProbabilityManager::getProbabilityPairs(
    const std::vector<ProducedGroup>& producedGroups, const ItemsList& allItems)
{
    std::vector<ItemProbabilityPair> pairs;
    pairs.reserve(std::accumulate(producedGroups.begin(), producedGroups.end(), size_t{0},
        [](size_t sum, const ProducedGroup& group) { return sum + group.levelProbabilityMap.size(); }));
    for (const ProducedGroup& produced : producedGroups) {
        const MergeItemGroup& group = registeredGroup(produced.groupId, allItems);
        for (const auto& [level, weight] : produced.levelProbabilityMap)
            pairs.push_back({levelOrBlank(group, level), weight, 0, produced.postProcessor});
    }
    // getRandomElement walks the entries in this order, so a target number stands for a particular
    // item only within this one shuffled table.
    URandom::shuffleArray(pairs);
    return pairs;
}

int ProbabilityManager::getTotalProbability(const std::vector<ItemProbabilityPair>& probabilityPairs)
{
    int total = 0;
    for (const ItemProbabilityPair& pair : probabilityPairs) total += pair.probability;
    return total;
}

const ItemProbabilityPair& ProbabilityManager::getRandomElement(
    const std::vector<ItemProbabilityPair>& probabilityPairs, int targetProbability)
{
    int sum = 0;
    for (const ItemProbabilityPair& pair : probabilityPairs) {
        // An entry owns the targets from the sum before it up to, but not including, the sum after
        // it. With weights 2, 5 and 3, target 6 falls in 2 to 6 and picks the second. An entry of
        // weight 0 owns no target.
        if (sum <= targetProbability && targetProbability < sum + pair.probability) return pair;
        sum += pair.probability;
    }
    if (probabilityPairs.empty()) throw NothingThere(typeid(ItemProbabilityPair));
    // Reached when no entry owns the target, such as when it is negative or not below the total.
    return probabilityPairs.front();
}

void MergeProducedItems::generateProbabilityPairs(const ItemsList& allItems)
{
    // Groups take precedence over fixed items when both are present. With neither, the entries,
    // the total and the mode stay as they were.
    if (!producedGroups.empty()) {
        fixedItemsMode = false;
        probabilityPairs = ProbabilityManager::getProbabilityPairs(producedGroups, allItems);
        totalProbability = ProbabilityManager::getTotalProbability(probabilityPairs);
        // The percentages need the finished total: weights 1 and 3 give 25 and 75.
        for (ItemProbabilityPair& pair : probabilityPairs)
            pair.percentage = static_cast<float>(pair.probability) / static_cast<float>(totalProbability) * 100;
    } else if (!fixedItems.empty()) {
        fixedItemsMode = true;
        probabilityPairs.clear();
        // Fixed items keep their listed order, because the creating index selects by position. The
        // weight of 1 makes the total equal to their number.
        for (const ProducedFixedItem& fixed : fixedItems)
            probabilityPairs.push_back(
                {levelOrBlank(registeredGroup(fixed.groupId, allItems), fixed.level), 1, 0, fixed.postProcessor});
        totalProbability = static_cast<int>(probabilityPairs.size());
    }
}

PerRun<bool> MergeProducedItems::debugProbabilities;

NewMergeItem MergeProducedItems::draw(int creatingIndex, int target, const MergeItem* preferred) const
{
    if (fixedItemsMode) {
        const int last = static_cast<int>(probabilityPairs.size()) - 1;
        // Indexes past the end repeat the last entry: with three entries, index 5 gives entry 2.
        // generateProbabilityPairs sets this mode only with at least one entry, so last isn't
        // negative. The preferred item has no say here.
        const ItemProbabilityPair& entry = probabilityPairs[static_cast<size_t>(std::clamp(creatingIndex, 0, last))];
        return {entry.item, entry.postProcessor};
    }
    const ItemProbabilityPair* entry = &ProbabilityManager::getRandomElement(probabilityPairs, target);
    // A preferred item replaces the drawn one only if the table contains it, whatever its weight;
    // otherwise the draw stands.
    if (preferred) {
        const auto wanted = std::ranges::find_if(
            probabilityPairs, [&](const ItemProbabilityPair& pair) { return pair.item->Equals(preferred); });
        if (wanted != probabilityPairs.end()) entry = &*wanted;
    }
    if (*debugProbabilities)
        logInfo(fmt::format("New item {}/{}({:.2f}%) {}", target, totalProbability,
            100.0 * target / std::max(totalProbability, 1), entry->item->serializeId()));
    return {entry->item, entry->postProcessor};
}

NewMergeItem MergeProducedItems::getNext(
    int creatingIndex, const MergeItem* preferredGeneratedItem, const Guid& seed) const
{
    if (*debugProbabilities)
        logInfo(fmt::format("GUID + {} SEED: {}", seed.toString(), SeededRandom::seedOf(seed, creatingIndex)));
    // The same id and index give the same target, which lets getRarestDrop foresee drops without
    // creating them. The lower bound of 0 keeps the range from turning negative.
    const int target = SeededRandom(seed, creatingIndex).next(0, std::max(totalProbability, 0));
    return draw(creatingIndex, target, preferredGeneratedItem);
}

NewMergeItem MergeProducedItems::getNext(int creatingIndex, const MergeItem* preferredGeneratedItem) const
{
    // A fixed list ignores the target, so no random number is used up for it.
    return draw(creatingIndex, fixedItemsMode ? 0 : Random::range(0, totalProbability), preferredGeneratedItem);
}

std::pair<ItemRef, int> MergeProducedItems::getRarestDrop(const MergeCellContent& content) const
{
    // With nothing remaining, the preview covers a whole batch. If that is 0 too, the result is an
    // empty item with index 0.
    const int count = content.remainingItems == 0 ? content.item->productionItemsInBatch : content.remainingItems;
    std::pair<ItemRef, int> rarest;
    int lowest = 9999;
    for (int index = 0; index < count; ++index) {
        const MergeItem* drop = getNext(index, nullptr, content.id).item;
        // The search compares pointers and always succeeds, as the drop was taken from these same
        // entries. An item listed twice counts with the weight of its first entry.
        const int weight = std::ranges::find(probabilityPairs, drop, &ItemProbabilityPair::item)->probability;
        // Ties keep the earliest index: drops of weight 40, 5 and 5 give index 1. In a fixed list
        // all weights are 1, so index 0 wins.
        if (weight >= lowest) continue;
        lowest = weight;
        rarest = {drop, index};
    }
    return rarest;
}

void MergeProducedItems::switchToBlockedItem(MergeCellContent& content)
{
    content.blockingLayers = BlockingLayerType::BlockedVisible;
}

std::vector<const MergeItem*> MergeProducedItems::getProducedItems() const
{
    std::vector<const MergeItem*> items;
    for (const ItemProbabilityPair& pair : probabilityPairs) items.push_back(pair.item);
    // Several groups can yield the same item, so repeats are dropped here. Blanks collapse into
    // one entry but stay in the list.
    return getUniqueMergeItems(items);
}

const PhaseData& ItemRemovingPhase::getPhaseData(int index) const
{
    // Of three phases, index 3 is logged and gives the last one, while -1 quietly gives the first.
    if (index >= static_cast<int>(phases.size())) {
        logException(fmt::format("There is no phase with index: {}", index));
        return phases.back();
    }
    return phases[static_cast<size_t>(std::max(index, 0))];
}

}
