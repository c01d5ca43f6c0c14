#pragma once

#include "engine/core/vector.h"

#include <cstdint>

namespace quarrytide {

// Whole pixels, counted from the top left.
struct PixelBox {
    int x = 0, y = 0, width = 0, height = 0;

    bool empty() const { return width <= 0 || height <= 0; }
    PixelBox sharedWith(const PixelBox& other) const;
};

// Copies pictures in memory where no graphics card does it. Scaled, tinted and half-transparent copies cost little more
// than plain ones here, and several times as much in SDL. Pixels are 0xAARRGGBB with straight alpha.
struct Blitter {
    struct Source {
        const uint32_t* pixels;
        int stride; // pixels from one row to the next
        bool opaque;
    };

    uint32_t* target;
    int stride;
    PixelBox clip;

    // Scaling takes the nearest pixel. Factors above 1 brighten, up to 2.
    void copy(const Source& source, const PixelBox& from, const PixelBox& to, const Color& factors) const;
    // The transform takes a point of the source to the target. Both count pixels from their top left.
    void copyTurned(const Source& source, const PixelBox& from, const Transform2& toTarget, const Color& factors) const;
    void fill(const PixelBox& area, uint32_t pixel) const;
};

}
