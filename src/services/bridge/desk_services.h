#pragma once

#include "engine/scene/scene_object.h"

namespace quarrytide {

// A desktop has no advertisements and no notifications of its own. From this call on the game shows them in its window:
// short films in place of the one, notes at the upper edge in place of the other. At the start of a run.
void useDeskServices();

// An object above all scenes, on which such things are shown. Whoever makes it destroys it.
Ref<SceneObject> createDeskLayer(const std::string& name, int depth);

}
