#pragma once

#include "kit/scripted_player/glance.h"

#include <optional>

namespace quarrytide {

// Finds the next drag towards a merge of some equal things: the merge itself, or one that brings them together.
class MergePlanner {
public:
    struct Drag {
        MergePoint from, to;
    };

    MergePlanner(MergeGameRunner& runner, std::vector<Thing> equals);

    std::optional<Drag> nextDrag() const; // None when there is no room to bring them together.

private:
    using Figure = std::vector<Thing>; // Things that touch each other.

    std::optional<Drag> mergeOf(size_t atLeast) const;
    std::optional<Drag> gathering() const;
    std::vector<Figure> figures() const; // The largest first.
    std::optional<MergePoint> placeBeside(const Figure& figure) const;
    int roomAt(MergePoint base) const;
    std::optional<MergePoint> roomiestPlace() const;
    bool canGiveWay(MergePoint point) const;

    MergeGameRunner& runner;
    const std::vector<Thing> equals;
    const MergeSize size;
};

}
