#pragma once

#include "engine/core/vector.h"

namespace quarrytide {

// The screen as the interface sees it: 1080 units high, the origin in its middle. Interface scenes have scale 1.
class UiScreen {
public:
    static constexpr float height = 1080;
    static float width(); // The width in units. It follows the aspect ratio.
    static Rect whole();
    // The part that scenes lay their widgets out in. A screen taller than the limit gets a centred frame.
    static Rect safe();
    static void limitAspect(float heightPerWidth); // By default there is no limit.

    static float unitsPerPixel();
};

}
