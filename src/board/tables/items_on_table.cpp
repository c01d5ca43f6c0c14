/*
 * Flattens a board into item and point pairs and answers location questions by scanning them. Only
 * update() writes the list, so an answer is as old as the last update.
 */
#include "board/tables/items_on_table.h"

#include "board/model/items_list.h"
#include "board/model/merge_table.h"
#include "board/rules/merge_rules.h"

#include <algorithm>

namespace quarrytide {

void ItemsOnTable::update(const MergeTable& table, const MergeRules& rules)
{
    std::vector<Placed> found;
    found.reserve(table.cells.size());
    for (const auto& [point, cell] : table.cells.entries())
        if (cell->content() && !rules.isBlockedContent(cell)) found.push_back({cell->content()->item, point});
    // The same pairs in another cell order leave the old list standing, so a caller that takes the
    // first location keeps getting the same one.
    if (!std::ranges::is_permutation(found, placed)) placed = std::move(found);
}

std::vector<MergePoint> ItemsOnTable::locationsOf(const std::string& key) const
{
    const ItemRef wanted = ItemListBuilder::getItemBySerializationId(key);
    std::vector<MergePoint> points;
    for (const auto& [item, point] : placed)
        if (item == wanted) points.push_back(point);
    return points;
}

std::vector<MergePoint> ItemsOnTable::locationsOf(const std::function<bool(const MergeItem&)>& condition) const
{
    std::vector<MergeItemLocations> types;
    for (const auto& [item, point] : placed) {
        if (!condition(*item)) continue;
        // Types come in order of first appearance: items A, B, A at points 1, 2, 3 give 1, 3, 2.
        const auto known = std::ranges::find(types, item, &MergeItemLocations::item);
        (known != types.end() ? *known : types.emplace_back(item)).locations.push_back(point);
    }
    std::vector<MergePoint> points;
    for (const MergeItemLocations& type : types)
        points.insert(points.end(), type.locations.begin(), type.locations.end());
    return points;
}

}
