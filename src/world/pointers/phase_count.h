#pragma once

#include "board/model/merge_item.h"

namespace quarrytide {

// The number of phases in which an item is cleared away, or 0 for one that has none.
inline int phaseCountOf(const MergeItem& item)
{
    return item.removingPhase ? static_cast<int>(item.removingPhase->phases.size()) : 0;
}

}
