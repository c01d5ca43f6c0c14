#pragma once

#include "board/model/item_drop_quantities.h"

#include <string>
#include <vector>

namespace quarrytide {

class IElectorsController;
struct MergeItem;
struct MergeProducedItemsSets;

// The chances of a chest's drops, as the player is told them.
struct DropChances {
    struct ItemProbabilityInfo {
        const MergeItem* item;
        float probability; // In percent.
    };
    // The sets of one name. The quantities are those of the first of them.
    struct Group {
        std::string alias; // The name is translated already.
        ItemDropQuantities dropQuantities;
        std::vector<ItemProbabilityInfo> items;

        std::string title() const; // Such as "Tools, 2" or "Tools, 1-3".
    };

    // Blank draws are left out. A placeholder's chance is shared among the items that it can become.
    static std::vector<Group> setUpInfos(const MergeProducedItemsSets& producedSets, IElectorsController& electors);
};

}
