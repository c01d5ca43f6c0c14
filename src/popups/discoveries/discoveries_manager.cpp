/*
 * Keeps two ordered sets of item keys, one for known and one for rewarded items, and answers from
 * them what the book shows. Records published by MergeApi are merged into both sets. A local
 * change goes the other way: it alters the set first and then queues a save of the whole key list.
 * An item's state is worked out from both sets on each request, and the tab queries search the
 * groups of a tab for an item in the state WaitForUnlock.
 */
#include "popups/discoveries/discoveries_manager.h"

#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "backend/player/merge_api.h"
#include "board/model/items_list.h"
#include "popups/records/discoveries_actions.h"
#include "services/analytics/analytics_manager.h"

#include <algorithm>

namespace quarrytide {

namespace {
// The record nearly always lists what the set holds, and in the same order. That part needs no look-ups.
void addMissingKeys(OrderedMap<std::string, std::monostate>& set, const std::vector<std::string>& ids)
{
    // Skips the start that both lists share. With a, b in the set and a, b, c in the record, the
    // loop begins at c. An empty set makes it begin at the first id, and a record that is just a
    // shorter prefix of the set adds nothing.
    const auto firstNew = std::ranges::mismatch(ids, set, {}, {}, &std::pair<std::string, std::monostate>::first).in1;
    for (auto id = firstNew; id != ids.end(); ++id) set.set(*id, std::monostate());
}
}

void DiscoveriesManager::init()
{
    MergeApi::Instance().playerUpdate.subscribe(
        &MergeApi::ManagersContext(), [this](const Own<MergePlayer>& player) { onPlayerUpdated(player); });
}

void DiscoveriesManager::onPlayerUpdated(const Own<MergePlayer>& player)
{
    if (!player) return;
    const DiscoveriesInfo& stored = *player->discoveriesInfoStorage;
    // Merging instead of replacing keeps an item that was discovered here but is not yet listed in
    // the incoming record.
    addMissingKeys(knownItems, stored.knownItems);
    addMissingKeys(knownItemsWithReward, stored.knownItemsRewarded);
}

const MergeItem* DiscoveriesManager::prize()
{
    return ItemListBuilder::getItem("banknotes-item", 1);
}

// ---- Known items --------------------------------------------------------------------------------------------------

std::vector<std::string> DiscoveriesManager::keysOf(const KeySet& set)
{
    std::vector<std::string> keys;
    keys.reserve(set.size());
    for (const auto& entry : set) keys.push_back(entry.first);
    return keys;
}

int DiscoveriesManager::getMaxKnownLevelFromGroup(const std::string& groupID) const
{
    const MergeItemGroup* group = ItemListBuilder::getGroup(groupID);
    if (!group) return 0;
    // With five items of which the first three are known, the search stops at index 3 and the
    // result is 2. A known item behind the gap does not count.
    const auto firstUnknown = std::ranges::find_if_not(
        group->items, [this](const MergeItem* item) { return isKnownItem(item->serializeId()); });
    return static_cast<int>(firstUnknown - group->items.begin()) - 1;
}

DiscoveriesItemState DiscoveriesManager::getItemState(const std::string& item) const
{
    // Being known is tested first, so a key that is in the rewarded set alone still gives Locked.
    if (!isKnownItem(item)) return DiscoveriesItemState::Locked;
    return isItemRewarded(item) ? DiscoveriesItemState::Unlocked : DiscoveriesItemState::WaitForUnlock;
}

void DiscoveriesManager::addKnownItem(const std::string& serializeId)
{
    // Leaving early for a known item avoids a second save and a second analytics entry.
    if (isKnownItem(serializeId)) return;
    knownItems.set(serializeId, std::monostate());
    ApiPendingActions::addAction(make<MergeTableKnownItemsSave>(keysOf(knownItems)));
    if (const MergeItem* item = ItemListBuilder::getItemBySerializationId(serializeId))
        AnalyticsManager::Instance().logDiscovery(*item);
}

void DiscoveriesManager::addItemsWithRewardedList(const std::string& serializeId)
{
    knownItemsWithReward.set(serializeId, std::monostate());
    ApiPendingActions::addAction(make<MergeTableKnownItemsRewardedSave>(keysOf(knownItemsWithReward)));
}

void DiscoveriesManager::removeKnownItems(const std::vector<std::string>& idsToRemove)
{
    bool hasChanged = false;
    for (const std::string& id : idsToRemove) {
        // The operator |= does not short-circuit, so both erases run for each id even after a
        // change was found.
        hasChanged |= knownItems.erase(id);
        hasChanged |= knownItemsWithReward.erase(id);
    }
    if (!hasChanged) return;

    // The first save publishes a record that still lists the removed rewards, and so brings them back into the set.
    ApiPendingActions::addAction(make<MergeTableKnownItemsSave>(keysOf(knownItems)));
    // The way back leads through onPlayerUpdated, which merges the published list. Without this
    // second erase the next save would write the removed rewards again.
    for (const std::string& id : idsToRemove) knownItemsWithReward.erase(id);
    ApiPendingActions::addAction(make<MergeTableKnownItemsRewardedSave>(keysOf(knownItemsWithReward)));
}

// ---- Tabs ---------------------------------------------------------------------------------------------------------

const std::vector<DiscoveriesGroupItems>& DiscoveriesManager::getTabItems(DiscoveriesTabs selectedTab) const
{
    return discoveriesTabsItemsContainer.getTabItems(selectedTab);
}

bool DiscoveriesManager::isItemsGroupHasItemToCollect(const std::vector<DiscoveriesGroupItems>& groupItems) const
{
    for (const DiscoveriesGroupItems& group : groupItems)
        for (const MergeItem* item : group.items)
            if (getItemState(item->serializeId()) == DiscoveriesItemState::WaitForUnlock) return true;
    return false;
}

bool DiscoveriesManager::isActiveAttentionIcon(DiscoveriesTabs tab) const
{
    return isItemsGroupHasItemToCollect(getTabItems(tab));
}

bool DiscoveriesManager::hasAnyItemToCollect() const
{
    // When no supported tab has a reward waiting, getFirstActiveTab falls back to Hero, so that
    // tab is asked here and its answer decides.
    return isActiveAttentionIcon(getFirstActiveTab());
}

DiscoveriesTabs DiscoveriesManager::getFirstActiveTab() const
{
    for (const DiscoveriesTabs tab : DiscoveriesTabsItemsContainer::supportedDiscoveriesTabs)
        if (isActiveAttentionIcon(tab)) return tab;
    return DiscoveriesTabs::Hero;
}

}
