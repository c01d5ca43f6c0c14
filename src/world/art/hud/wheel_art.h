#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class Picture;

// The parts of the fortune wheel.
struct WheelArt {
    static constexpr float DISC = 660, RIM = 740; // Their diameters.

    static Own<Picture> disc(); // Eight sectors, with a border at the top.
    static Own<Picture> rim(); // It stands still over the disc's edge.
    static Own<Picture> pointer(); // 90 x 200. It hangs down from the picture's centre.
};

}
