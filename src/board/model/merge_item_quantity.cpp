/*
 * Ties stored item keys to catalogue records and counts deliveries towards required amounts. The
 * list helpers find an entry by its key and leave the counting to the entry itself, which stops at
 * its amount.
 */
#include "board/model/merge_item_quantity.h"

#include "board/model/items_list.h"
#include "board/model/merge_item.h"

#include <algorithm>

namespace quarrytide {

MergeItemQuantity MergeItemQuantity::set(int amount, const MergeItem* item)
{
    return {item->serializeId(), amount};
}

ItemRef MergeItemQuantity::item() const
{
    return ItemListBuilder::getItemBySerializationId(mergeItemSerializationId);
}

std::string MergeItemQuantity::getItemGroupTableId(const std::string& currentTableId) const
{
    return ItemListBuilder::getItemGroupTableId(item()->groupId, currentTableId);
}

void MergeItemQuantity::fields(Fields& f)
{
    // These names are the JSON keys. The derived types write these fields first and add their own,
    // so they must not reuse "m" or "a".
    f("m", mergeItemSerializationId);
    f("a", amount);
}

void MergeItemBenefit::fields(Fields& f)
{
    MergeItemQuantity::fields(f);
    f("tableId", tableId);
}

void MergeItemRequirement::fields(Fields& f)
{
    MergeItemQuantity::fields(f);
    f("currentAmount", currentAmount);
    f("sequenceId", sequenceId);
}

bool MergeItemRequirement::addOneItem()
{
    if (isRequirementComplete()) return false;
    ++currentAmount;
    return true;
}

bool MergeItemRequirementExtensions::addOneItem(List& list, const MergeItem& item)
{
    // The result is false both for an item that isn't listed and for a first entry that is already
    // full.
    const auto found = std::ranges::find(list, item.serializeId(), &MergeItemQuantity::mergeItemSerializationId);
    return found != list.end() && found->addOneItem();
}

void MergeItemRequirementExtensions::fillRequirement(List& list, const MergeItem& targetItem)
{
    if (!targetItem.requiredItems) return;
    // An unknown key is skipped. Surplus calls do nothing: with 1 of 3 already counted, two of the
    // three calls count and the last returns false.
    for (const MergeItemQuantity& needed : targetItem.requiredItems->necessaryItems)
        if (const MergeItem* item = needed.item())
            for (int i = 0; i < needed.amount; ++i) addOneItem(list, *item);
}

bool MergeItemRequirementExtensions::isRequirementComplete(const List& list)
{
    // An empty list is complete, although atLeastOneItem is false for it.
    return std::ranges::all_of(list, &MergeItemRequirement::isRequirementComplete);
}

bool MergeItemRequirementExtensions::atLeastOneItem(const List& list)
{
    return std::ranges::any_of(list, [](const MergeItemRequirement& needed) { return needed.currentAmount > 0; });
}

}
