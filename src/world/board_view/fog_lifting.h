#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class CloudWidget;
struct Clip;

// The animation in which a zone's fog lifts. It starts with the zone's clouds where they hang, so that their sprites
// can go at that moment. Then they billow up and blow away from the middle, and sparks are left behind.
struct FogLifting {
    static Own<const Clip> clipOf(const CloudWidget& zone); // For a player of FogArt's size at the zone's centre.
};

}
