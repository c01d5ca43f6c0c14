#include "board/model/merge_produced_items.h"

#include "board/model/merge_item.h"
#include "catalogue/items_list.h"
#include "engine/core/log.h"

#include <fmt/format.h>
#include <numeric>
#include <stdexcept>

namespace quarrytide {

namespace {

const MergeItemGroup& registeredGroup(const std::string& groupId, const ItemsList& allItems)
{
    const MergeItemGroup* group = ItemListBuilder::getGroup(groupId, allItems);
    if (!group) throw std::runtime_error(fmt::format("GroupId: {} is not found", groupId));
    return *group;
}

// A level that the group lacks is an error of the data; it draws like a blank.
const MergeItem* levelOrBlank(const MergeItemGroup& group, int level)
{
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
        if (sum <= targetProbability && targetProbability < sum + pair.probability) return pair;
        sum += pair.probability;
    }
    return probabilityPairs.front();
}

void MergeProducedItems::generateProbabilityPairs(const ItemsList& allItems)
{
    if (!producedGroups.empty()) {
        fixedItemsMode = false;
        probabilityPairs = ProbabilityManager::getProbabilityPairs(producedGroups, allItems);
        totalProbability = ProbabilityManager::getTotalProbability(probabilityPairs);
        for (ItemProbabilityPair& pair : probabilityPairs)
            pair.percentage = static_cast<float>(pair.probability) / static_cast<float>(totalProbability) * 100;
    } else if (!fixedItems.empty()) {
        fixedItemsMode = true;
        probabilityPairs.clear();
        for (const ProducedFixedItem& fixed : fixedItems)
            probabilityPairs.push_back(
                {levelOrBlank(registeredGroup(fixed.groupId, allItems), fixed.level), 1, 0, fixed.postProcessor});
        totalProbability = static_cast<int>(probabilityPairs.size());
    }
}

std::vector<const MergeItem*> MergeProducedItems::getProducedItems() const
{
    std::vector<const MergeItem*> items;
    for (const ItemProbabilityPair& pair : probabilityPairs) items.push_back(pair.item);
    return getUniqueMergeItems(items);
}

const PhaseData& ItemRemovingPhase::getPhaseData(int index) const
{
    if (index >= static_cast<int>(phases.size())) {
        logException(fmt::format("There is no phase with index: {}", index));
        return phases.back();
    }
    return phases[static_cast<size_t>(std::max(index, 0))];
}

}
