#pragma once

#include "world/spare/graph_point.h"

#include <functional>
#include <optional>

namespace quarrytide {

// The paths on which characters walk over a map. Each vertex is open to one kind of walker, on a range of days.
class Graph : public JSONSupport {
public:
    using Vertex = Own<GraphVertex>;
    using Vertices = std::vector<Vertex>;

    // What a traversal does at a vertex.
    enum class TraverseMode { PutToResultAndInvestigateNeighboors, PutToResult, InvestigateNeighboors, None };
    using CanUseVertex = std::function<TraverseMode(const GraphVertex&)>;

    int currentDay = 0; // All queries ask about this day. buildTrace() sets it.

    // ---- Building. Look-ups answer none for what the graph doesn't hold. ----

    Vertex createVertex(Vector3 pos);
    static void connectVertex(const Vertex& a, const Vertex& b); // The edge costs its length.
    Vertex getVertex(int id) const;
    const OrderedMap<int, Vertex>& getAllVertex() const { return vertex; }

    // A track id is a name for a vertex.
    void setTrackId(const std::string& trackId, Vertex named) { trackIds.set(trackId, std::move(named)); }
    Vertex getVertexByTrackId(const std::string& trackId) const;
    std::vector<std::string> getTrackIdsForType(TrackHeroType type) const;

    // ---- Queries ----

    bool isVertexActive(const GraphVertex& v, TrackHeroType heroId) const;
    void releaseTrack(); // Opens the vertices that walkers have taken.

    // None when there is no route, and when a point is missing.
    std::optional<GraphTrace> buildTrace(const std::optional<GraphPoint>& startPoint,
        const std::optional<GraphPoint>& endPoint, int dayId, TrackHeroType heroId);
    // The nearest place on the edges of the open vertices that lie closer than the search distance.
    std::optional<GraphPoint> getNearestPoint(Vector3 p, TrackHeroType heroType, float searchDistance) const;

    // Walks depth first over the open vertices. Without a predicate it lists all that it reaches.
    Vertices traverseGraph(
        const Vertices& initialVertices, TrackHeroType heroType, const CanUseVertex& predicate = {}) const;
    TraverseMode canProcessVertex(int vertexId, TrackHeroType heroId, const CanUseVertex& predicate) const;

    // One place for each edge between the given vertices.
    static std::vector<GraphPoint> convertGraphVerticesIntoConnectedPoints(const Vertices& vertices);

    static Vector3 getNearestPointInSegment(Vector3 a, Vector3 b, Vector3 v);
    static Vector3 ProjectPointOnLine(Vector3 lineStart, Vector3 direction, Vector3 point);

    JSONObject toJSON() const override;
    void fromJSON(const JSONObject& json) override;

private:
    int nextId = 1;
    OrderedMap<int, Vertex> vertex;
    OrderedMap<std::string, Vertex> trackIds;
};

}
