#include "board/tables/items_on_table.h"

#include "board/model/merge_table.h"
#include "board/rules/merge_rules.h"

namespace quarrytide {

void ItemsOnTable::update(const MergeTable& table, const MergeRules& rules)
{
    OrderedMap<std::string, MergeItemLocations> found;
    for (const auto& [point, cell] : table.cells) {
        if (!cell->content() || rules.isBlockedContent(cell)) continue;
        const MergeItem* item = cell->content()->item;
        MergeItemLocations& entry = found[item->serializeId()];
        entry.item = item;
        entry.locations.push_back(point);
    }
    const auto isKnown = [&](const auto& entry) {
        const MergeItemLocations* known = byKey.get(entry.first);
        return known && *known == entry.second;
    };
    if (found.size() != byKey.size() || !std::ranges::all_of(found, isKnown)) byKey = std::move(found);
}

std::vector<MergePoint> ItemsOnTable::locationsOf(const std::string& key) const
{
    const MergeItemLocations* entry = byKey.get(key);
    return entry ? entry->locations : std::vector<MergePoint>();
}

std::vector<MergePoint> ItemsOnTable::locationsOf(const std::function<bool(const MergeItem&)>& condition) const
{
    std::vector<MergePoint> points;
    for (const auto& [key, entry] : byKey)
        if (condition(*entry.item)) points.insert(points.end(), entry.locations.begin(), entry.locations.end());
    return points;
}

}
