#pragma once

#include "engine/scene/component.h"
#include "world/spare/graph_vertex.h"

namespace quarrytide {

// Marks a vertex of the walking paths in a map scene. The object's IsoTransform tells where it lies.
class TrackPoint : public Component {
public:
    TrackHeroType trackHero = TrackHeroType::MainHero;
    std::vector<Ref<TrackPoint>> neighboors;
    int minDay = 0, maxDay = 0;
    std::string trackId; // It may be empty.

    // Two markers are connected when each lists the other.
    static bool isValid(Ref<TrackPoint> a, Ref<TrackPoint> b) { return a && b && a != b; }
    static bool isConnected(Ref<TrackPoint> a, Ref<TrackPoint> b);
    static void connect(Ref<TrackPoint> a, Ref<TrackPoint> b);
    static void disconnect(Ref<TrackPoint> a, Ref<TrackPoint> b);
    bool hasNeighboorsConnect();

    Vector3 getIsoPosition() const;

    void start() override; // Hides the marker's own picture, which only helps whoever lays the paths out.

private:
    bool lists(Ref<TrackPoint> other) const;
};

}
