#pragma once

#include "world/art/island/prop.h"

#include <vector>

namespace quarrytide {

class IslandChart;

// The scenery of a map. It is the same each time, and none of it hides a cell.
struct Planting {
    explicit Planting(const IslandChart& chart);

    std::vector<Prop> standing; // from the back to the front
    std::vector<Prop> afloat;
};

}
