#include "board/model/merge_item.h"

#include <algorithm>
#include <tuple>

namespace quarrytide {

const MergeItem MergeItem::DullItem{.specialItemType = SpecialItemType::Dull};

MergeItem& MergeItemGroup::add(MergeItem item)
{
    records.push_back(std::make_unique<MergeItem>(std::move(item)));
    items.push_back(records.back().get());
    return *records.back();
}

const MergeItem* MergeItemGroup::getItemWithLevel(int level) const
{
    return level >= 0 && level <= getMaxLevel() ? items[static_cast<size_t>(level)] : nullptr;
}

void MergeItemGroup::replaceElement(int level, const MergeItem* item)
{
    if (item && level >= 0 && level <= getMaxLevel()) items[static_cast<size_t>(level)] = item;
}

std::vector<const MergeItem*> toMergeItemsOrderedList(std::vector<const MergeItem*> items)
{
    std::ranges::stable_sort(items, {}, [](const MergeItem* item) { return std::tie(item->groupId, item->level); });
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
