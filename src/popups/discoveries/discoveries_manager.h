#pragma once

#include "engine/core/ordered_map.h"
#include "popups/discoveries/discoveries_item_state.h"
#include "popups/discoveries/discoveries_tabs_items_container.h"
#include "runtime/app/manager.h"

#include <variant>

namespace quarrytide {

struct MergePlayer;

// Remembers which item types the player has ever had on a board, and for which of them the reward was collected. Item
// types are named by their stored keys. A player record only ever adds to both sets.
class DiscoveriesManager : public Manager<DiscoveriesManager> {
public:
    void init() override;

    // The item in which discoveries are rewarded.
    static const MergeItem* prize();

    bool isKnownItem(const std::string& serializeId) const { return knownItems.contains(serializeId); }
    bool isItemRewarded(const std::string& serializeId) const { return knownItemsWithReward.contains(serializeId); }
    std::vector<std::string> getKnownItems() const { return keysOf(knownItems); }
    // The level up to which the group is known without a gap: -1 when its first item is unknown, and 0 when there is no
    // such group.
    int getMaxKnownLevelFromGroup(const std::string& groupID) const;
    DiscoveriesItemState getItemState(const std::string& item) const;

    void addKnownItem(const std::string& serializeId);
    void addItemsWithRewardedList(const std::string& serializeId);
    // Forgets the items together with their rewards.
    void removeKnownItems(const std::vector<std::string>& idsToRemove);

    // The tabs of the collection show the board that was named last.
    void initItemsContainer(const std::string& tableId) { discoveriesTabsItemsContainer.init(tableId); }
    const std::vector<DiscoveriesGroupItems>& getTabItems(DiscoveriesTabs selectedTab) const;
    bool isItemsGroupHasItemToCollect(const std::vector<DiscoveriesGroupItems>& groupItems) const;
    bool isActiveAttentionIcon(DiscoveriesTabs tab) const;
    bool hasAnyItemToCollect() const;
    // The first tab with a reward to collect, or else the heroes' tab.
    DiscoveriesTabs getFirstActiveTab() const;

private:
    using KeySet = OrderedMap<std::string, std::monostate>; // It keeps the order of discovery, which is also saved.

    void onPlayerUpdated(const Own<MergePlayer>& player);
    static std::vector<std::string> keysOf(const KeySet& set);

    KeySet knownItems;
    KeySet knownItemsWithReward;
    DiscoveriesTabsItemsContainer discoveriesTabsItemsContainer;
};

}
