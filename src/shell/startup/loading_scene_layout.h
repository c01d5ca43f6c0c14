#pragma once

#include "engine/scene/scene_object.h"

namespace quarrytide {

// An island in the morning fog, far away over the sea.
void layOutLoadingScene(Ref<SceneObject> root);

}
