#pragma once

#include "board/model/merge_item_types.h"
#include "popups/discoveries/discoveries_group_items.h"

#include <array>
#include <map>

namespace quarrytide {

// The item groups of one board, sorted into the tabs of the collection.
class DiscoveriesTabsItemsContainer {
public:
    // The tabs that can ask for the player's attention, in the order in which they get it.
    static constexpr std::array supportedDiscoveriesTabs{DiscoveriesTabs::Hero, DiscoveriesTabs::Building,
        DiscoveriesTabs::Factory, DiscoveriesTabs::Crops, DiscoveriesTabs::Sources, DiscoveriesTabs::Chest,
        DiscoveriesTabs::SpecialItem};

    void init(const std::string& tableId);
    const std::vector<DiscoveriesGroupItems>& getTabItems(DiscoveriesTabs tab) const;

private:
    std::map<DiscoveriesTabs, std::vector<DiscoveriesGroupItems>> discoveriesTabsItems;
};

}
