#pragma once

#include <string>
#include <vector>

namespace quarrytide {

struct MergeItem;

// One item group as a tab of the collection shows it.
struct DiscoveriesGroupItems {
    std::string groupName; // The name is translated already.
    std::vector<const MergeItem*> items; // The items stand in the order in which they are shown.
    int groupOrder = 0;
};

}
