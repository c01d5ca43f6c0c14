#pragma once

#include "engine/ui/widget.h"

namespace quarrytide {

// Dims all that lies below it, except for a window. Its color and alpha tell how dark; what touches do there is up to
// colliders.
class DimMask : public Widget {
public:
    enum class Mode { Off, Solid, WithWindow };

    Mode mode = Mode::WithWindow;
    Ref<Widget> window; // The area that stays undimmed. It may be none.
    float cornerRadius = 30, softness = 16;
    Own<Picture> shape; // When set, it is stretched over the window in place of the rounded frame.

    DimMask() { color = {0, 0, 0, 0.6f}; }
    void draw(Canvas& canvas, const Transform2& toPixels, const Color& finalColor) override;

private:
    Own<Picture> frame;
    float frameRadius = 0, frameSoftness = 0;
};

}
