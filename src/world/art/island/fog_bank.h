#pragma once

#include "board/model/merge_point.h"
#include "world/art/island/fog_art.h"
#include "world/art/island/prop.h"

#include <set>
#include <span>

namespace quarrytide {

struct MapInfo;
struct SunkenItem;

// The heavy fog over some zones of a map. Beside open ground it lies low and white. Far from it, it towers and sinks
// into blue, which leads the eye to the board. It is made on the main thread; then any thread may read it.
class FogBank {
public:
    // Sunken items show in the heavy and the veiled zones, unless they would hide a cell on which the board draws.
    FogBank(const MapInfo& map, const std::set<std::string>& heavyZones, std::span<const SunkenItem> sunkenItems = {},
        const std::set<std::string>& veiledZones = {});

    Prop puffOn(MergePoint cell) const;
    const std::vector<Prop>& props() const { return all; } // Puffs and items, from the back to the front.
    std::vector<Rect> placesThatDifferIn(const FogBank& other) const;

private:
    FogArt::Height heightOn(MergePoint cell, float depth) const; // The depth is the distance to open ground.

    std::vector<MergePoint> openCells;
    std::vector<Prop> all;
};

}
