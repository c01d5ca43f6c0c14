#pragma once

#include "engine/draw/model.h"

#include <string>

namespace quarrytide {

struct MergeItem;

// The model of each item. It stands in the middle of its footprint. A footprint of two cells is long along x when the
// item's size has a height, and along z when it has a width. Any thread may ask.
struct ItemModels {
    static std::vector<std::string> groupIds(); // Of all groups that have models.

    static Model bare(const MergeItem& item); // It is empty for a group without models.
    static Model onBoard(const MergeItem& item); // A finished hero stands on a base there.
    static bool grows(const MergeItem& item);
    static Model growing(const MergeItem& item);
};

}
