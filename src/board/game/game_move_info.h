#pragma once

#include "board/model/merge_point.h"

#include <algorithm>
#include <limits>

namespace quarrytide {

// A move that a tutorial expects of the player: a merge, or touching one item.
struct GameMoveInfo {
    static constexpr MergePoint nowhere{std::numeric_limits<int>::max(), std::numeric_limits<int>::max()};

    MergePoint pointA; // The item to drag or to touch.
    bool onlyAPointIsAllowed = true; // No other item may be dragged.
    MergePoint pointB = nowhere; // Where a merge is dropped.
    std::vector<MergePoint> mergeWith; // The figure of a merge, or further points that may be touched.
    bool blockSecondClickInteractions = false; // A tap doesn't trigger the item's own action.
    bool moveForPendingContent = false; // The move places pending content at pointA.

    bool involves(MergePoint point) const { return point == pointA || std::ranges::count(mergeWith, point) > 0; }
};

}
