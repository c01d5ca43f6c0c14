#include "board/model/merge_item_quantity.h"

#include "board/model/merge_item.h"
#include "catalogue/items_list.h"

namespace quarrytide {

MergeItemQuantity MergeItemQuantity::set(int amount, const MergeItem* item)
{
    return {item->serializeId(), amount};
}

const MergeItem* MergeItemQuantity::item() const
{
    return ItemListBuilder::getItemBySerializationId(mergeItemSerializationId);
}

std::string MergeItemQuantity::getItemGroupTableId(const std::string& currentTableId) const
{
    return ItemListBuilder::getItemGroupTableId(item()->groupId, currentTableId);
}

}
