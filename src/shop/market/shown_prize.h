#pragma once

#include "board/model/merge_item.h"

#include <string>
#include <vector>

namespace quarrytide {

class MergeGameRunner;
struct TransactionBenefit;

// One part of a bundle, as the real-money offers picture it: by an item.
struct ShownPrize {
    ItemRef item;
    std::string caption; // Such as x75, or 90m for a duration.

    static ShownPrize counted(ItemRef item, int count);
    static ItemRef topLevelOf(const std::string& groupId);
    // The energy and the items of a bundle, in its order. Placeholders show as what suits the player now, and items
    // that the catalogue lacks are left out.
    static std::vector<ShownPrize> energyAndItemsOf(const TransactionBenefit& bundle, const MergeGameRunner& runner);
};

}
