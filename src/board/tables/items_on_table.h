#pragma once

#include "board/model/merge_point.h"

#include <functional>
#include <string>
#include <vector>

namespace quarrytide {

class MergeRules;
struct MergeItem;
struct MergeTable;

// Where the items of one type stand, in the order of the board's cells.
struct MergeItemLocations {
    const MergeItem* item = nullptr;
    std::vector<MergePoint> locations;
};

// An index of the items on a board that are neither blocked nor under fog.
class ItemsOnTable {
public:
    // Keeps the order of its item types for as long as every item stays in its place.
    void update(const MergeTable& table, const MergeRules& rules);

    std::vector<MergePoint> locationsOf(const std::string& key) const;
    // The locations of all item types that meet the condition, one type after the other.
    std::vector<MergePoint> locationsOf(const std::function<bool(const MergeItem&)>& condition) const;

private:
    struct Placed {
        const MergeItem* item;
        MergePoint point;

        friend bool operator==(const Placed&, const Placed&) = default;
    };
    // A plain list, since each move makes it anew and few questions come in between.
    std::vector<Placed> placed;
};

}
