#pragma once

#include "engine/core/object.h"
#include "engine/core/vector.h"

namespace quarrytide {

class Picture;

// A picture that stands on the ground of a map: a tree, a landmark or a puff of fog.
struct Prop {
    Own<Picture> picture;
    Rect place; // in world points
    float footY = 0; // props with a greater one stand further back
    Color tint;

    friend bool operator==(const Prop&, const Prop&) = default;
};

}
