#pragma once

#include "engine/core/vector.h"
#include "world/art/island/climate.h"

#include <cstdint>

namespace quarrytide {

struct MapInfo;

// The lie of the land on a map: where high ground, beaches and water are. It is worked out from the map's cells and
// the climates of its islands, so a changed map needs no new art. Any thread may read it.
class IslandChart {
public:
    // Distances to outlines; they are negative inside.
    struct Coast {
        float rim; // of the high ground
        float shore; // of the dry land, at the level of the sea
        float pond;
    };
    struct Feature {
        const CoastFeature* plan;
        Vector2 flat; // its middle
    };
    struct Island {
        const Climate* climate;
        std::vector<Rect> blocks; // together they are its cells, in board points
        std::vector<Feature> features;

        float distanceToCells(Vector2 board) const; // 0 on a cell
    };

    explicit IslandChart(const MapInfo& map);
    IslandChart(const Sea& sea, Island island, const Rect& area);

    const Sea& sea() const { return water; }
    const std::vector<Island>& islands() const { return all; }
    const Rect& area() const { return charted; } // in flat points; there is only open sea beyond it
    Rect worldArea() const;

    Coast coastAt(Vector2 flat) const;
    float rimAt(Vector2 flat) const;
    const Island& islandAt(Vector2 flat) const; // the nearest one
    float distanceToCells(Vector2 flat) const;

private:
    struct Sample {
        Coast coast;
        uint8_t island;
    };
    struct Between; // the four samples around a point

    void surveyAll();
    Sample survey(Vector2 flat) const;
    Between between(Vector2 flat) const;

    const Sea& water;
    std::vector<Island> all; // the large one first
    Rect charted;
    int columns = 0, rows = 0;
    std::vector<Sample> samples;
};

}
