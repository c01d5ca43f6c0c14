#pragma once

#include "shell/layouts/place.h"

namespace quarrytide {

// An island in the morning fog, far away over the sea, and above it the game's name. Returns the name's sprite.
Ref<Sprite> layOutSeascape(const Place& screen);

}
