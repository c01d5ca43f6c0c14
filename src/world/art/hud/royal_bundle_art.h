#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class Picture;

struct RoyalBundleArt {
    static Own<Picture> treasure(); // Two chests and crystals under a crown, in a square.
};

}
