#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class MergeWorldSceneBase;
class SceneObject;

// Builds a world scene's HUD and fills the scene's fields with its counters, its top panel and the destinations of
// rewards. HudPlaces says where each of them stands.
void layOutHud(const Ref<SceneObject>& root, MergeWorldSceneBase& scene);

}
