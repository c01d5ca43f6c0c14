#pragma once

#include "shell/layouts/place.h"

namespace quarrytide {

// The lit, coloured window in which a pop-up shows what it is about: a hero, an item or a prize.
struct Showcase {
    unsigned wall, floor;

    static const Showcase meadow, evening, violet, rose;

    Place addTo(const Place& place) const; // Returns the room in it.
    // Adds a wooden sign along the foot of a window, behind which a bust can stand. Returns the room on it.
    static Place addSign(const Place& window);
};

}
