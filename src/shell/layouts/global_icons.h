#pragma once

#include "engine/scene/scene_object.h"

namespace quarrytide {

// The object that carries the GlobalIconStorage. The worlds add their own icons to it.
void layOutGlobalIcons(Ref<SceneObject> root);
void layOutGlobalIconsHolder(Ref<SceneObject> root); // the packaged template that loading begins with

}
