#pragma once

#include "shell/layouts/place.h"

namespace quarrytide {

void layOutLoadingScene(Ref<SceneObject> root);

// An island in the morning fog, far away over the sea, and above it the game's name, which it answers.
Ref<Sprite> layOutSeascape(const Place& screen);

}
