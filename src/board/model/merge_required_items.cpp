/*
 * Works out what a step-by-step building asks for next. getProbabilityPairs() has to run first, as
 * the random picks and the list of possible items both read the draw list that it builds.
 * getItemsToCharge() keeps no state: it reads the step from the content's present requirements and
 * writes it into the new ones.
 */
#include "board/model/merge_required_items.h"

#include "board/model/merge_cell_content.h"
#include "board/model/merge_item.h"
#include "engine/core/random.h"

namespace quarrytide {

void MergeRequiredItems::getProbabilityPairs(const ItemsList& allItems)
{
    if (possibleItems.empty()) return;
    probabilityPairs = ProbabilityManager::getProbabilityPairs(possibleItems, allItems);
    totalProbability = ProbabilityManager::getTotalProbability(probabilityPairs);
}

std::vector<MergeItemRequirement> MergeRequiredItems::getItemsToCharge(const MergeCellContent& cellContent) const
{
    // With two first lists, a content without requirements gets list 0 marked 1, then list 1
    // marked 2; from step 2 on the draw is random and the step stays 2.
    const int step = cellContent.requiredItems.empty() ? 0 : cellContent.requiredItems.front().sequenceId;
    std::vector<MergeItemRequirement> next;
    if (!necessaryItems.empty()) {
        for (const MergeItemQuantity& needed : necessaryItems)
            next.emplace_back(needed.mergeItemSerializationId, needed.amount, step);
    } else if (step >= 0 && step < static_cast<int>(firstRequirements.size())) {
        for (const MergeItemId& id : firstRequirements[static_cast<size_t>(step)])
            next.emplace_back(id.serializeId(), Random::range(1, maxCountPerItem + 1), step + 1);
    } else {
        for (const std::string& key : drawDifferentItems())
            next.emplace_back(key, Random::range(1, maxCountPerItem + 1), step);
    }
    return next;
}

// The target is always drawn from the full total, so the first item left comes up more often.
std::vector<std::string> MergeRequiredItems::drawDifferentItems() const
{
    std::vector<std::string> keys;
    std::vector<ItemProbabilityPair> left = probabilityPairs;
    for (int n = Random::range(1, maxDifferentItems + 1); n > 0 && !left.empty(); --n) {
        // With weights 50, 30 and 20, once the 50 is gone a target of 70 lies past the remaining
        // sum and yields the 30.
        const auto& drawn = ProbabilityManager::getRandomElement(left, Random::range(0, totalProbability));
        keys.push_back(drawn.item->serializeId());
        // The reference points into this list, so its key is read before the erase.
        left.erase(left.begin() + (&drawn - left.data()));
    }
    return keys;
}

std::vector<const MergeItem*> MergeRequiredItems::getPossibleItemsList() const
{
    std::vector<const MergeItem*> items;
    for (const ItemProbabilityPair& pair : probabilityPairs) items.push_back(pair.item);
    return items;
}

}
