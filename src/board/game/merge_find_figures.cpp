/*
 * Collects the cells of a merge by walking from the target to neighbours that merge with it, then
 * reduces them to one base point per item. getBasePoints chains the two steps, and each can also
 * be called alone.
 */
#include "board/game/merge_find_figures.h"

#include "board/game/merge_mechanics.h"
#include "board/model/merge_table.h"

#include <unordered_set>

namespace quarrytide {

namespace {

// A depth-first search. Each item is compared with the one from which it was reached.
struct FigureSearch {
    const MergeMechanics& mechanics;
    std::unordered_set<MergePoint> reviewed;
    std::vector<MergePoint> reached;

    void visit(MergePoint point)
    {
        // The set starts out with fromPoints, so a search that begins on one of them finds
        // nothing.
        if (!reviewed.insert(point).second) return;
        // The start is recorded before its content is checked, so an empty target still yields its
        // own point.
        reached.push_back(point);
        const auto cell = mechanics.table().getCell(point);
        if (!cell || !cell->content()) return;
        for (const auto& neighbour : mechanics.table().getCellNeighbours(point)) {
            if (!neighbour->content() || reviewed.contains(neighbour->coordinates)) continue;
            if (mechanics.getMergedItem(cell, neighbour)) visit(neighbour->coordinates);
        }
    }
};

}

MergeFindFigures::Points MergeFindFigures::getBasePoints(MergePoint point, const Points& fromPoints) const
{
    return findBasePoints(findNeighbours(point, fromPoints));
}

MergeFindFigures::Points MergeFindFigures::findNeighbours(MergePoint point, const Points& fromPoints) const
{
    FigureSearch search{mergeMechanics(), {fromPoints.begin(), fromPoints.end()}};
    search.visit(point);
    return search.reached;
}

MergeFindFigures::Points MergeFindFigures::findBasePoints(const Points& points) const
{
    Points bases;
    std::unordered_set<MergePoint> known;
    // An item on four cells gives the same base four times, and only the first is kept.
    for (const MergePoint point : points)
        if (const MergePoint base = mergeMechanics().getBasePoint(point); known.insert(base).second)
            bases.push_back(base);
    return bases;
}

}
