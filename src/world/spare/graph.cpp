/*
 * Keeps a graph of walkable vertices and answers queries on it. Vertices live in a map by ID,
 * edges are stored as costs on both of their ends, and track ids are names that point at vertices.
 * buildTrace stores the day and leaves the path search to GraphAStar, while the nearest-point and
 * traversal queries filter vertices through isVertexActive. That filter depends on the stored day
 * and on the walking-path flags, so the same query can give different results after either has
 * changed.
 */
#include "world/spare/graph.h"

#include "engine/draw/model_math.h"
#include "world/spare/graph_a_star.h"
#include "world/spare/graph_accessibility.h"

#include <algorithm>
#include <limits>
#include <unordered_set>

namespace quarrytide {

Graph::Vertex Graph::createVertex(Vector3 pos)
{
    const auto created = make<GraphVertex>();
    created->ID = nextId++;
    created->position = pos;
    return vertex.set(created->ID, created);
}

void Graph::connectVertex(const Vertex& a, const Vertex& b)
{
    if (a->ID == b->ID) return;
    // The cost is the straight distance at the time of connecting. It isn't updated when a vertex
    // is moved later, and an edge must be stored on both ends to be walkable both ways.
    const float cost = (a->position - b->position).length();
    a->connections.set(b->ID, cost);
    b->connections.set(a->ID, cost);
}

Graph::Vertex Graph::getVertex(int id) const
{
    const Vertex* found = vertex.get(id);
    return found ? *found : nullptr;
}

Graph::Vertex Graph::getVertexByTrackId(const std::string& trackId) const
{
    const Vertex* found = trackIds.get(trackId);
    return found ? *found : nullptr;
}

std::vector<std::string> Graph::getTrackIdsForType(TrackHeroType type) const
{
    std::vector<std::string> ids;
    for (const auto& [trackId, named] : trackIds)
        if (named->heroId == type) ids.push_back(trackId);
    return ids;
}

// ---- Queries ------------------------------------------------------------------------------------------------------

bool Graph::isVertexActive(const GraphVertex& v, TrackHeroType heroId) const
{
    // A day of 0 leaves that side unbounded, and both bounds are inclusive. With minDay 3 and
    // maxDay 0, day 5 is open; with minDay 0 and maxDay 4 it is not.
    const bool isOpenToday = (v.minDay == 0 || v.minDay <= currentDay) && (v.maxDay == 0 || currentDay <= v.maxDay);
    return isOpenToday && !v.isOnActiveWalkingPath && v.heroId == heroId;
}

void Graph::releaseTrack()
{
    // Vertices on an active walking path count as inactive, so clearing the flags makes them
    // available to queries again.
    for (const auto& [id, v] : vertex) v->isOnActiveWalkingPath = false;
}

std::optional<GraphTrace> Graph::buildTrace(const std::optional<GraphPoint>& startPoint,
    const std::optional<GraphPoint>& endPoint, int dayId, TrackHeroType heroId)
{
    // The day is stored even when an end is missing and no trace is built, and later activity
    // checks go by it.
    currentDay = dayId;
    if (!startPoint || !endPoint) return {};
    return GraphAStar(*this).buildTrace(*startPoint, *endPoint, heroId);
}

std::optional<GraphPoint> Graph::getNearestPoint(Vector3 p, TrackHeroType heroType, float searchDistance) const
{
    std::optional<GraphPoint> nearest;
    for (const auto& [id, a] : vertex) {
        // The search distance is measured to the vertex and not to the edge, so an edge that
        // passes close by is missed when its active ends are both too far away. The neighbour's
        // own activity isn't checked.
        if (!isVertexActive(*a, heroType) || (a->position - p).length() >= searchDistance) continue;
        for (const auto& [neighbourId, cost] : a->connections) {
            const Vertex b = getVertex(neighbourId);
            if (!b) continue;
            const Vector3 point = getNearestPointInSegment(a->position, b->position, p);
            // The comparison is strict, so of equally near points the first one found stays. A
            // vertex without connections yields no point.
            if (!nearest || (point - p).length() < (nearest->point - p).length()) nearest = {a, b, point};
        }
    }
    return nearest;
}

Graph::TraverseMode Graph::canProcessVertex(int vertexId, TrackHeroType heroId, const CanUseVertex& predicate) const
{
    const Vertex v = getVertex(vertexId);
    if (!v || !isVertexActive(*v, heroId)) return TraverseMode::None;
    // Inactive vertices are ruled out before the predicate is asked. Without a predicate, an
    // active vertex is both collected and passed through.
    return predicate ? predicate(*v) : TraverseMode::PutToResultAndInvestigateNeighboors;
}

Graph::Vertices Graph::traverseGraph(
    const Vertices& initialVertices, TrackHeroType heroType, const CanUseVertex& predicate) const
{
    using enum TraverseMode;
    // The explicit stack gives a depth-first walk in which the last of the starting vertices is
    // visited first. The predicate is asked about a starting vertex here and again when it is
    // popped, so its answer should not change in between.
    std::vector<int> stack;
    for (const Vertex& v : initialVertices)
        if (canProcessVertex(v->ID, heroType, predicate) != None) stack.push_back(v->ID);

    Vertices result;
    std::unordered_set<int> visited;
    while (!stack.empty()) {
        const int id = stack.back();
        stack.pop_back();
        // A vertex can be pushed by several neighbours before its turn comes, and this check keeps
        // it from being handled twice.
        if (!visited.insert(id).second) continue;
        const TraverseMode mode = canProcessVertex(id, heroType, predicate);
        if (mode == PutToResultAndInvestigateNeighboors || mode == PutToResult) result.push_back(getVertex(id));
        // Collecting and walking on are separate decisions: PutToResult keeps the vertex but stops
        // there, while InvestigateNeighboors goes through it without keeping it.
        if (mode != PutToResultAndInvestigateNeighboors && mode != InvestigateNeighboors) continue;
        for (const auto& [neighbourId, cost] : getVertex(id)->connections)
            if (!visited.contains(neighbourId)) stack.push_back(neighbourId);
    }
    return result;
}

std::vector<GraphPoint> Graph::convertGraphVerticesIntoConnectedPoints(const Vertices& vertices)
{
    std::vector<GraphPoint> points;
    // Connected vertices list each other as neighbours, so pair hashes are remembered to skip a
    // pair already added. Neighbours outside the given list are left out.
    std::unordered_set<int64_t> edges;
    for (const Vertex& a : vertices) {
        for (const auto& [neighbourId, cost] : a->connections) {
            const auto b = std::ranges::find(vertices, neighbourId, &GraphVertex::ID);
            if (b != vertices.end() && edges.insert(GraphAccessibility::getVertexPairHash(a->ID, neighbourId)).second)
                points.push_back({a, *b, (*b)->position});
        }
    }
    return points;
}

Vector3 Graph::getNearestPointInSegment(Vector3 a, Vector3 b, Vector3 v)
{
    const Vector3 along = b - a;
    // With a at (0,0,0) and b at (10,0,0), a point at (-2,1,0) gives -20 and returns a, one at
    // (12,1,0) gives 20 in the second test and returns b, and one at (4,3,0) is projected to
    // (4,0,0). If a and b coincide, the first test gives 0 and returns a.
    if (dot(along, v - a) <= 0) return a;
    if (dot(along, v - b) >= 0) return b;
    return ProjectPointOnLine(a, along, v);
}

Vector3 Graph::ProjectPointOnLine(Vector3 lineStart, Vector3 direction, Vector3 point)
{
    const float length = direction.length();
    // A zero direction defines no line, and dividing by its length would spoil the result.
    if (length == 0) return lineStart;
    const Vector3 unit = direction / length;
    return lineStart + unit * dot(unit, point - lineStart);
}

// ---- JSON ---------------------------------------------------------------------------------------------------------

JSONObject Graph::toJSON() const
{
    Vertices all;
    for (const auto& [id, v] : vertex) all.push_back(v);
    // Names are saved with vertex IDs instead of whole vertices, so that loading can tie them to
    // the same objects as the graph.
    OrderedMap<std::string, int> names;
    for (const auto& [trackId, named] : trackIds) names.set(trackId, named->ID);

    JSONObject json;
    Fields f = Fields::writing(json);
    f("a", all);
    f("ti", asPairs(names));
    return json;
}

void Graph::fromJSON(const JSONObject& json)
{
    Vertices all;
    OrderedMap<std::string, int> names;
    Fields f = Fields::reading(json);
    f("a", all);
    f("ti", asPairs(names));

    // Vertices go in before the names, which are looked up through getVertex. Nothing is cleared
    // first, so loading adds to what the graph holds. An ID of 7 raises a lower nextId to 8, while
    // the largest int is passed over because adding one would overflow.
    for (const Vertex& v : all) {
        vertex.set(v->ID, v);
        // Vertices that are added to a loaded graph get ids of their own.
        if (v->ID >= nextId && v->ID < std::numeric_limits<int>::max()) nextId = v->ID + 1;
    }
    // A name whose ID has no vertex is dropped.
    for (const auto& [trackId, id] : names)
        if (const Vertex named = getVertex(id)) setTrackId(trackId, named);
}

}
