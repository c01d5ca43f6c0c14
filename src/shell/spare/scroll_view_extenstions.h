#pragma once

#include "engine/scene/routine.h"

namespace quarrytide {

class ScrollView;

// Moves a scroll view at once, and keeps its content inside it.
struct ScrollViewExtenstions {
    static void restrict(Ref<ScrollView> view);
    static Routine restrictNextFrame(Ref<ScrollView> view);
    // It restricts the view again in the next frame, when rows that were just made have their final size.
    static void centerOn(Ref<ScrollView> view, Ref<SceneObject> targetTransform);
};

}
