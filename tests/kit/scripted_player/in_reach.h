#pragma once

#include "engine/core/object.h"
#include "engine/core/vector.h"

#include <vector>

namespace quarrytide {

class SceneObject;

// What somebody who doesn't think could aim at right now.
struct InReach {
    static std::vector<Vector2> items(); // Where those on the screen stand. Something else may lie in front of them.
    static std::vector<Vector2> signs(); // The buttons above items. One of them may hide another.
    static std::vector<Ref<SceneObject>> buttons(); // Those that would take a press.
};

}
