#pragma once

#include "world/spare/graph_vertex.h"

namespace quarrytide {

// A place on the edge between two vertices. A place on a vertex may name that vertex as both ends.
struct GraphPoint {
    Own<GraphVertex> a, b;
    Vector3 point; // In iso space.

    Vector3 screenPoint() const;
    static bool isSameSegment(const GraphPoint& p1, const GraphPoint& p2);
};

// A route between two places.
struct GraphTrace {
    GraphPoint startPoint, endPoint;
    std::vector<Own<GraphVertex>> track; // From the end back to the start. Empty when both lie on one edge.
};

}
