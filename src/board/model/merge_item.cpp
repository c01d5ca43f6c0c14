/*
 * Gives item types one player-facing order, shared with the sorting of board contents, and reduces
 * lists to distinct keys.
 */
#include "board/model/merge_item.h"

#include <algorithm>

namespace quarrytide {

const MergeItem MergeItem::DullItem{.specialItemType = SpecialItemType::Dull};

bool comesBefore(const MergeItem& a, const MergeItem& b)
{
    // Only the letters A to Z are folded, so the order doesn't depend on the locale.
    const auto small = [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 'a' - 'A') : c; };
    const auto [inA, inB] = std::ranges::mismatch(a.groupId, b.groupId, {}, small, small);
    const bool endsA = inA == a.groupId.end(), endsB = inB == b.groupId.end();
    if (endsA && endsB) return a.level < b.level;
    // A group id that ends first comes first: "wood" precedes "Wood-chest". The unsigned casts put
    // bytes above 127 after ASCII where plain char is signed.
    return endsA || (!endsB && static_cast<unsigned char>(small(*inA)) < static_cast<unsigned char>(small(*inB)));
}

std::vector<const MergeItem*> toMergeItemsOrderedList(std::vector<const MergeItem*> items)
{
    std::ranges::stable_sort(items, [](const MergeItem* a, const MergeItem* b) { return comesBefore(*a, *b); });
    return items;
}

std::vector<const MergeItem*> getUniqueMergeItems(std::span<const MergeItem* const> items)
{
    std::vector<const MergeItem*> unique;
    for (const MergeItem* item : items)
        if (std::ranges::none_of(unique, [&](const MergeItem* known) { return known->Equals(item); }))
            unique.push_back(item);
    return unique;
}

}
