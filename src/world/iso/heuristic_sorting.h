#pragma once

#include "engine/core/object.h"
#include "engine/core/vector.h"

namespace quarrytide {

class IsoTransform;

// Places iso objects on the screen plane. What stands further back is drawn behind; of two things on one spot the
// higher one is drawn in front.
struct HeuristicSorting {
    static float getZCoordinate(Vector3 sortingAnchor, Vector3 size, Vector3 position);
    static void Resolve(Ref<IsoTransform> isoTransform);
};

}
