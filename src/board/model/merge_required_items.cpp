#include "board/model/merge_required_items.h"

#include "board/model/merge_item.h"

namespace quarrytide {

void MergeRequiredItems::getProbabilityPairs(const ItemsList& allItems)
{
    if (possibleItems.empty()) return;
    probabilityPairs = ProbabilityManager::getProbabilityPairs(possibleItems, allItems);
    totalProbability = ProbabilityManager::getTotalProbability(probabilityPairs);
}

std::vector<const MergeItem*> MergeRequiredItems::getPossibleItemsList() const
{
    std::vector<const MergeItem*> items;
    for (const ItemProbabilityPair& pair : probabilityPairs) items.push_back(pair.item);
    return items;
}

}
