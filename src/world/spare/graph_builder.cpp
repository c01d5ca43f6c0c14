/*
 * Turns the path markers of a scene into a graph in two passes. The first makes a vertex for each
 * marker that has neighbours and remembers which marker it belongs to. The second looks up both
 * ends of each link in that map, so a marker may name a neighbour that comes later.
 */
#include "world/spare/graph_builder.h"

#include "engine/core/log.h"
#include "engine/scene/scene_object.h"
#include "world/spare/track_point.h"

namespace quarrytide {

namespace {

Graph::Vertex addVertexFor(const TrackPoint& marker, Graph& graph)
{
    const auto vertex = graph.createVertex(marker.getIsoPosition());
    vertex->minDay = marker.minDay;
    vertex->maxDay = marker.maxDay;
    vertex->heroId = marker.trackHero;
    if (marker.trackId.empty()) return vertex;
    // Asked before the id is set below, or each marker would find itself. A duplicate is logged
    // but still set.
    if (graph.getVertexByTrackId(marker.trackId)) logError("Track ID duplicated: " + marker.trackId);
    graph.setTrackId(marker.trackId, vertex);
    return vertex;
}

}

Graph GraphBuilder::readGraph(Ref<SceneObject> parent)
{
    Graph graph;
    OrderedMap<TrackPoint*, Graph::Vertex> vertices;
    for (const Ref<TrackPoint>& marker : parent->componentsInChildren<TrackPoint>())
        if (!marker->neighboors.empty()) vertices.set(marker.get(), addVertexFor(*marker, graph));

    for (const auto& [marker, vertex] : vertices) {
        for (const Ref<TrackPoint>& neighbour : marker->neighboors) {
            const Graph::Vertex* other = vertices.get(neighbour.get());
            // A neighbour that got no vertex, such as one that lists no neighbours itself, is
            // skipped.
            if (other && TrackPoint::isConnected(marker, neighbour)) Graph::connectVertex(vertex, *other);
        }
    }
    return graph;
}

}
