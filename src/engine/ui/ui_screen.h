#pragma once

#include "engine/core/vector.h"

namespace quarrytide {

// The screen as the interface sees it: 1080 units high, the origin in its middle. Interface scenes have scale 1.
class UiScreen {
public:
    static constexpr float height = 1080;
    static float width(); // follows the window's shape
    static Rect whole();
    // The part that scenes lay their widgets out in. A screen taller than the limit gets a centred frame.
    static Rect safe();
    static void limitAspect(float heightPerWidth); // none at start

    static float unitsPerPixel();
};

}
