#pragma once

#include "board/model/merge_item_id.h"
#include "board/model/merge_item_quantity.h"
#include "board/model/merge_produced_items.h"

#include <vector>

namespace quarrytide {

// What a building that is built step by step asks for: the same items at every step, or else fixed lists for the first
// steps and random ones after them.
struct MergeRequiredItems {
    int maxCountPerItem = 1;
    int maxDifferentItems = 1;
    std::vector<ProducedGroup> possibleItems;
    std::vector<std::vector<MergeItemId>> firstRequirements;
    std::vector<MergeItemQuantity> necessaryItems;

    std::vector<ItemProbabilityPair> probabilityPairs;
    int totalProbability = 0;

    // Fills probabilityPairs. Throws when a group is not registered.
    void getProbabilityPairs(const ItemsList& allItems);
    // What the content asks for first, or after its present requirements. What is random is drawn anew at each call.
    std::vector<MergeItemRequirement> getItemsToCharge(const MergeCellContent& cellContent) const;
    std::vector<const MergeItem*> getPossibleItemsList() const;

private:
    std::vector<std::string> drawDifferentItems() const;
};

}
