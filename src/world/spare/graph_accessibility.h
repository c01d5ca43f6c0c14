#pragma once

#include "world/spare/graph_point.h"

namespace quarrytide {

// A list of points for each edge of a graph. The order of an edge's two vertices never matters.
class GraphAccessibility : public JSONSupport {
public:
    static int64_t getVertexPairHash(int a, int b);
    static int64_t getGraphPointHash(const GraphPoint& point) { return getVertexPairHash(point.a->ID, point.b->ID); }

    // Null for an edge without a list.
    const std::vector<int>* getPointsBetweenVertecies(const GraphVertex& vertexA, const GraphVertex& vertexB) const;
    void setPointsBetweenVertecies(const GraphVertex& vertexA, const GraphVertex& vertexB, std::vector<int> pointsList);

    void fields(Fields& f) override;

private:
    OrderedMap<int64_t, std::vector<int>> points;
};

}
