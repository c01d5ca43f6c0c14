#pragma once

#include "engine/core/object.h"

#include <string>

namespace quarrytide {

class Picture;

// Each world as a little island in the sea, for the pop-up that leads there.
struct Postcards {
    static Own<Picture> town();
    static Own<Picture> tropics();
    static Own<Picture> extraIsland(const std::string& zoneId); // In the island's own colours, with its landmark.
};

}
