#pragma once

#include "board/model/merge_point.h"
#include "world/art/island/prop.h"

#include <string>
#include <vector>

namespace quarrytide {

struct MapInfo;

// A building or a mine that looks out of its zone's heavy fog. The board draws no item there, so this is scenery: a
// hazy likeness on the very spot where the player will find the item. Obstacles stay under the fog, since their tips
// would look like scraps.
struct SunkenItem {
    // Those among the items with which a map begins. This takes a moment, and any thread may do it.
    static std::vector<SunkenItem> allOn(const MapInfo& map);

    std::string zoneId;
    Prop inFog; // Its top, which fades out downwards. It has no picture where the fog hides the item.
    Prop underVeil; // All of it, for the time between the heavy fog and the board showing the item itself.
    std::vector<MergePoint> cellsBehind; // It covers their middles.
};

}
