/*
 * Searches best first for a route from a place on one edge to a place on another. buildTrace()
 * seeds the search with both ends of the start edge, then keeps taking the open vertex with the
 * lowest f. investigate() passes that vertex's usable neighbours to reach(), which records the
 * cheapest way known to each and reports to checkIfPathFound(). The track is then read backwards
 * through cameFrom.
 */
#include "world/spare/graph_a_star.h"

#include <algorithm>

namespace quarrytide {

std::optional<GraphTrace> GraphAStar::buildTrace(
    const GraphPoint& startPoint, const GraphPoint& endPoint, TrackHeroType heroId)
{
    GraphTrace trace{startPoint, endPoint, {}};
    if (GraphPoint::isSameSegment(startPoint, endPoint)) return trace;

    // distanceToEnd() measures to this point, so it has to be set before the first vertex is
    // scored.
    end = endPoint;
    for (const Graph::Vertex& v : {startPoint.a, startPoint.b})
        reach(v, {.g = (v->position - startPoint.point).length(), .f = distanceToEnd(*v)});
    while (!open.empty()) {
        const auto next = std::ranges::min_element(open, {}, [this](const auto& v) { return ways[v->ID].f; });
        // A copy, because erasing from open invalidates the iterator.
        const Graph::Vertex current = *next;
        if (bestLastVertex && ways[current->ID].f > shortestRoute) break;
        open.erase(next);
        closed.insert(current->ID);
        if (graph.isVertexActive(*current, heroId)) investigate(current, heroId);
    }

    if (!bestLastVertex) return {};
    for (Graph::Vertex v = bestLastVertex; v; v = ways[v->ID].cameFrom) trace.track.push_back(v);
    return trace;
}

void GraphAStar::investigate(const Graph::Vertex& current, TrackHeroType heroId)
{
    for (const auto& [neighbourId, cost] : current->connections) {
        const Graph::Vertex neighbour = graph.getVertex(neighbourId);
        if (!neighbour || closed.contains(neighbourId) || !graph.isVertexActive(*neighbour, heroId)) continue;
        const float g = ways[current->ID].g + cost;
        reach(neighbour, {.g = g, .f = g + distanceToEnd(*neighbour), .cameFrom = current});
    }
}

// Scores only fall.
void GraphAStar::reach(const Graph::Vertex& v, const Way& way)
{
    // Only a vertex met for the first time enters open, so it stands there once at most. If the
    // start names one vertex as both ends, the second call finds an equal g and changes nothing.
    const auto [known, isNew] = ways.try_emplace(v->ID, way);
    if (isNew)
        open.push_back(v);
    else if (way.g < known->second.g)
        known->second = {way.g, std::min(way.f, known->second.f), way.cameFrom};
    else
        return;
    checkIfPathFound(v, way.f);
}

void GraphAStar::checkIfPathFound(const Graph::Vertex& v, float f)
{
    if (v->ID != end.a->ID && v->ID != end.b->ID) return;
    const float length = f + distanceToEnd(*v);
    if (bestLastVertex && length >= shortestRoute) return;
    bestLastVertex = v;
    shortestRoute = length;
}

}
