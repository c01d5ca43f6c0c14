#pragma once

#include "board/model/map_info.h"
#include "world/art/island/island_chart.h"
#include "world/art/island/planting.h"
#include "world/art/island/sunken_item.h"

namespace quarrytide {

// All of a map that never changes. Making it takes a moment, so a worker does; then any thread may read it.
struct Terrain {
    explicit Terrain(const MapInfo& map)
        : layout(map.toJSON().ToString())
        , chart(map)
        , scenery(chart)
        , sunkenItems(SunkenItem::allOn(map))
    {
    }

    const std::string layout; // The map as text, from which all else follows.
    const IslandChart chart;
    const Planting scenery;
    const std::vector<SunkenItem> sunkenItems;
};

}
