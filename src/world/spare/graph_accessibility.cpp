/*
 * Keeps the lists in one map, under a key made from both vertex ids. Empty lists are dropped after
 * loading, so their edges answer null.
 */
#include "world/spare/graph_accessibility.h"

#include <algorithm>

namespace quarrytide {

int64_t GraphAccessibility::getVertexPairHash(int a, int b)
{
    // The smaller id is multiplied, so 7 and 3 give 300007 in either order. Keys stay distinct
    // while ids lie between 0 and 99999.
    return std::max(a, b) + std::min(a, b) * int64_t{100'000};
}

const std::vector<int>* GraphAccessibility::getPointsBetweenVertecies(
    const GraphVertex& vertexA, const GraphVertex& vertexB) const
{
    return points.get(getVertexPairHash(vertexA.ID, vertexB.ID));
}

void GraphAccessibility::setPointsBetweenVertecies(
    const GraphVertex& vertexA, const GraphVertex& vertexB, std::vector<int> pointsList)
{
    points.set(getVertexPairHash(vertexA.ID, vertexB.ID), std::move(pointsList));
}

void GraphAccessibility::fields(Fields& f)
{
    f("points", asPairs(points));
    if (!f.isReading()) return;
    // Loops over a copy, because the body erases from the map.
    for (const auto& [edge, list] : OrderedMap(points))
        if (list.empty()) points.erase(edge);
}

}
