#pragma once

#include "board/game/board_logic.h"
#include "board/model/merge_point.h"

namespace quarrytide {

// Finds the figure of a merge: the items that hang together with the target and merge with each other.
class MergeFindFigures : public BoardLogic {
public:
    using BoardLogic::BoardLogic;
    using Points = std::vector<MergePoint>; // Each point once, in the order in which it was found.

    // The figure's items by their base points, the one at `point` first. The search never enters `fromPoints`, the
    // cells of the dragged item.
    Points getBasePoints(MergePoint point, const Points& fromPoints) const;

    Points findNeighbours(MergePoint point, const Points& fromPoints) const; // Every cell that the search reaches.
    Points findBasePoints(const Points& points) const;
};

}
