#pragma once

#include "board/model/merge_item_quantity.h"

#include <vector>

namespace quarrytide {

// A small prize of the piggy bank, as it was when it fell due.
struct PiggyPrize {
    int index = 0;
    std::vector<MergeItemQuantity> items;
};

}
