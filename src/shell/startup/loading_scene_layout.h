#pragma once

#include "engine/scene/scene_object.h"

namespace quarrytide {

// An island in the morning fog, far away over the sea.
void layOutLoadingScene(Ref<SceneObject> root);

// The busy sign that every scene holds.
class LoadingOverlay;
Ref<LoadingOverlay> layOutLoadingOverlay(const Ref<SceneObject>& root);

}
