/*
 * Builds each tab's sorted list of groups for one board from the global item list, and hands the
 * lists out by reference. init() may run again for another board, which replaces the contents.
 */
#include "popups/discoveries/discoveries_tabs_items_container.h"

#include "board/model/items_list.h"
#include "data/translations/translation.h"

#include <algorithm>

namespace quarrytide {

namespace {
// A group without a table id belongs to every board.
bool isCollectedOn(const MergeItemGroup& group, const std::string& tableId)
{
    return group.itemDiscoveriesTab != DiscoveriesTabs::None
        && (group.itemGroupTableId.empty() || group.itemGroupTableId == tableId);
}

DiscoveriesGroupItems collectedItemsOf(const MergeItemGroup& group)
{
    DiscoveriesGroupItems shown{Translation::_(group.displayName), {}, group.discoveriesGroupsOrder};
    for (const MergeItem* item : group.items)
        if (!item->hideInDiscoveries) shown.items.push_back(item);
    // The order number counts first and the level breaks ties: (1, 3), (0, 5), (1, 2) become (0,
    // 5), (1, 2), (1, 3).
    std::ranges::stable_sort(
        shown.items, {}, [](const MergeItem* item) { return std::pair(item->discoveriesOrder, item->level); });
    return shown;
}
}

void DiscoveriesTabsItemsContainer::init(const std::string& tableId)
{
    for (auto& [tab, groups] : discoveriesTabsItems) groups.clear();
    for (const auto& [id, group] : ItemsList::Instance().itemGroups())
        if (isCollectedOn(*group, tableId))
            discoveriesTabsItems[group->itemDiscoveriesTab].push_back(collectedItemsOf(*group));
    for (auto& [tab, groups] : discoveriesTabsItems)
        std::ranges::stable_sort(groups, {}, &DiscoveriesGroupItems::groupOrder);
}

const std::vector<DiscoveriesGroupItems>& DiscoveriesTabsItemsContainer::getTabItems(DiscoveriesTabs tab) const
{
    // The result is a reference, so the empty list for an unknown tab has to outlive the call.
    static const std::vector<DiscoveriesGroupItems> none;
    const auto found = discoveriesTabsItems.find(tab);
    return found == discoveriesTabsItems.end() ? none : found->second;
}

}
