/*
 * Converts a place to screen space and tells whether two places share an edge.
 */
#include "world/spare/graph_point.h"

#include "world/iso/isometric.h"

namespace quarrytide {

Vector3 GraphPoint::screenPoint() const
{
    return Isometric::IsoToScreen(point);
}

bool GraphPoint::isSameSegment(const GraphPoint& p1, const GraphPoint& p2)
{
    const auto liesOn = [](const GraphPoint& place, const GraphPoint& edge) {
        const auto isEnd = [&edge](int id) { return id == edge.a->ID || id == edge.b->ID; };
        return isEnd(place.a->ID) && isEnd(place.b->ID);
    };
    // Tried both ways, since a place on a vertex may name it twice: 3-3 lies on 3-7, but 3-7
    // doesn't lie on 3-3.
    return liesOn(p1, p2) || liesOn(p2, p1);
}

}
