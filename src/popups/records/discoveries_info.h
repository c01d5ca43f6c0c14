#pragma once

#include "data/json/json_support.h"

namespace quarrytide {

// The item types that the player has ever had, by their stored keys.
struct DiscoveriesInfo : JSONSupport {
    std::vector<std::string> knownItems;
    std::vector<std::string> knownItemsRewarded; // the reward for finding them was collected

    void fields(Fields& f) override
    {
        f("knownMergeItems", knownItems);
        f("knownMergeItemsRewarded", knownItemsRewarded);
    }
};

}
