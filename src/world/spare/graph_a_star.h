#pragma once

#include "world/spare/graph.h"

#include <unordered_map>
#include <unordered_set>

namespace quarrytide {

// One search for a short route through a graph. Make a new one for each search.
class GraphAStar {
public:
    explicit GraphAStar(const Graph& graph)
        : graph(graph)
    {
    }

    std::optional<GraphTrace> buildTrace(
        const GraphPoint& startPoint, const GraphPoint& endPoint, TrackHeroType heroId);

private:
    // The best way to a vertex that is known so far.
    struct Way {
        float g = 0; // What it has cost.
        float f = 0; // How promising it is: the lower, the sooner it is followed.
        Graph::Vertex cameFrom;
    };

    void reach(const Graph::Vertex& v, const Way& way);
    void investigate(const Graph::Vertex& current, TrackHeroType heroId);
    void checkIfPathFound(const Graph::Vertex& v, float f);
    float distanceToEnd(const GraphVertex& v) const { return (v.position - end.point).length(); }

    const Graph& graph;
    GraphPoint end;
    Graph::Vertices open; // Of equally promising ones the first is followed.
    std::unordered_set<int> closed;
    std::unordered_map<int, Way> ways;
    Graph::Vertex bestLastVertex; // None until a route is found.
    float shortestRoute = 0;
};

}
