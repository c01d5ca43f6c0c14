#pragma once

#include "data/json/json_support.h"
#include "engine/core/ordered_map.h"
#include "engine/core/vector.h"

namespace quarrytide {

// Who may walk on a path. The numbers are stored.
enum class TrackHeroType { Other = 0, MainHero = 1, FirstHero = 2, SecondHero = 3, ThirdHero = 4, Animals = 5 };

// A junction or a bend of the walking paths.
struct GraphVertex : JSONSupport {
    int ID = 0;
    Vector3 position; // In iso space.
    TrackHeroType heroId = TrackHeroType::Other;
    int minDay = 0, maxDay = 0; // The first and the last day on which it is open. 0 is no limit.
    bool visitorStopPoint = false;
    bool isOnActiveWalkingPath = false; // Somebody is walking here, so nobody else may. It is not stored.
    OrderedMap<int, float> connections; // The cost of the edge to each neighbour, by the neighbour's id.

    Vector3 screenPosition() const;
    void fields(Fields& f) override;
};

}
