#pragma once

#include "world/art/island/island_chart.h"
#include "world/art/island/planting.h"

namespace quarrytide {

// All of a map that never changes. Making it takes a moment, so a worker does; then any thread may read it.
struct Terrain {
    explicit Terrain(const MapInfo& map)
        : chart(map)
        , scenery(chart)
    {
    }

    const IslandChart chart;
    const Planting scenery;
};

}
