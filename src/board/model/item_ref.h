#pragma once

#include "engine/core/checked_pointer.h"

namespace quarrytide {

struct MergeItem;

// An item type that may be absent, such as the answer of a look-up. Reaching through an absent one throws. It converts
// to and from `const MergeItem*`, which is the type for an item that is always there.
using ItemRef = CheckedPointer<const MergeItem>;

}
