#pragma once

#include "engine/core/task.h"

#include <string>
#include <vector>

namespace quarrytide {

class BakedSprite;
class SceneObject;
class Widget;

enum class BakerDestroyMode { DestroyWidget = 0, DestroyObject = 1 };

struct MergeWorldBaker {
    // Replaces the sprites among the widgets by one new widget below the parent. It takes a frame, unless there is
    // nothing to bake.
    static Task<Ref<BakedSprite>> bakeChildren(Ref<SceneObject> parent, std::string name,
        std::vector<Ref<Widget>> widgetsToBake, BakerDestroyMode destroyMode);
};

}
