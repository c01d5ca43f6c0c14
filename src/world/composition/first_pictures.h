#pragma once

#include "engine/core/vector.h"

namespace quarrytide {

class MergeGameRunner;

// The loading screen stays until all models in view are rendered. Drawing would order them only when the whole island
// is built; these functions give the workers a head start. Without a window they do nothing.
struct FirstPictures {
    static void renderHudIcons();
    static void renderItemsIn(const Rect& view, const MergeGameRunner& runner); // The view is in world points.
};

}
