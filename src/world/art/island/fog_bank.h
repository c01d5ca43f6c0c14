#pragma once

#include "board/model/merge_point.h"
#include "world/art/island/prop.h"

#include <set>

namespace quarrytide {

struct MapInfo;

// The heavy fog over some zones of a map. Beside open ground it lies low and white. Far from it, it towers and sinks
// into blue, which leads the eye to the board. It is made on the main thread; then any thread may read it.
class FogBank {
public:
    FogBank(const MapInfo& map, const std::set<std::string>& heavyZones);

    Prop puffOn(MergePoint cell) const;
    const std::vector<Prop>& puffs() const { return all; } // from the back to the front
    std::vector<Rect> placesThatDifferIn(const FogBank& other) const;

private:
    std::vector<MergePoint> openCells;
    std::vector<Prop> all;
};

}
