#pragma once

#include "board/model/merge_table.h"

#include <vector>

namespace quarrytide {

// In the order of their items.
std::vector<Own<MergeCellContent>> toMergeItemsOrderedList(std::vector<Own<MergeCellContent>> contents);
std::vector<Own<MergeCellContent>> clone(const std::vector<Own<MergeCellContent>>& contents);
// Whether the cell shows an item of this type.
bool isItemInCell(const MergeTable& table, MergePoint point, const MergeItem* item);

}
