#pragma once

#include "engine/core/object.h"
#include "engine/core/vector.h"

namespace quarrytide {

class Picture;

// An open cardboard box that hovers above its shadow. It comes in two pictures of one size, so that items can stand
// between them.
struct ParcelArt {
    static constexpr Vector2 SIZE{280, 260};

    static Own<Picture> back(); // The glow, the shadow, the far flaps and the inside.
    static Own<Picture> front(); // The two near walls with their flaps.
};

}
