#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class CloudWidget;
struct Clip;

// The animation in which a zone's fog lifts. It starts with the zone's clouds where they hang, so that their sprites
// can go at that moment. Then they blow away from the middle, and sparks are left behind. The fog only ever thins:
// a pop-up may freeze the board at any frame, and the player must not think that the fog has come back.
struct FogLifting {
    static Own<const Clip> clipOf(const CloudWidget& zone); // For a player of FogArt's size at the zone's centre.
};

}
