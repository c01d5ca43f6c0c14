/*
 * Builds a chain in which an item's position is its level, and looks levels up with bounds checks;
 * an empty group has maximum level -1, so no level passes.
 */
#include "board/model/merge_item_group.h"

namespace quarrytide {

MergeItem& MergeItemGroup::add(MergeItem item)
{
    records.push_back(std::make_unique<MergeItem>(std::move(item)));
    items.push_back(records.back().get());
    return *records.back();
}

ItemRef MergeItemGroup::getItemWithLevel(int level) const
{
    return level >= 0 && level <= getMaxLevel() ? items[static_cast<size_t>(level)] : nullptr;
}

void MergeItemGroup::replaceElement(int level, const MergeItem* item)
{
    if (item && level >= 0 && level <= getMaxLevel()) items[static_cast<size_t>(level)] = item;
}

}
