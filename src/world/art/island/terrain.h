#pragma once

#include "world/art/island/island_chart.h"
#include "world/art/island/planting.h"
#include "world/art/island/sunken_item.h"

namespace quarrytide {

// All of a map that never changes. Making it takes a moment, so a worker does; then any thread may read it.
struct Terrain {
    explicit Terrain(const MapInfo& map)
        : chart(map)
        , scenery(chart)
        , sunkenItems(SunkenItem::allOn(map))
    {
    }

    const IslandChart chart;
    const Planting scenery;
    const std::vector<SunkenItem> sunkenItems;
};

}
