/*
 * Orders, copies and looks up board contents through the items they hold; the sort and the lookup
 * reach through the item pointer, so a content must carry an item.
 */
#include "board/model/merge_content_lists.h"

#include "board/model/merge_item.h"

#include <algorithm>

namespace quarrytide {

std::vector<Own<MergeCellContent>> toMergeItemsOrderedList(std::vector<Own<MergeCellContent>> contents)
{
    // The sort is stable, so contents with equal items keep their relative order.
    std::ranges::stable_sort(contents, [](const auto& a, const auto& b) { return comesBefore(*a->item, *b->item); });
    return contents;
}

std::vector<Own<MergeCellContent>> clone(const std::vector<Own<MergeCellContent>>& contents)
{
    std::vector<Own<MergeCellContent>> copies;
    copies.reserve(contents.size());
    for (const auto& content : contents) copies.push_back(content->clone());
    return copies;
}

bool isItemInCell(const MergeTable& table, MergePoint point, const MergeItem* item)
{
    const Own<MergeCell> cell = table.getCell(point);
    return cell && cell->content() && cell->content()->item->Equals(item);
}

}
