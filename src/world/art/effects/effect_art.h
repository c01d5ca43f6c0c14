#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class Picture;

// The pieces of light and dust from which the board's effects are made. Asking twice gives the same picture.
struct EffectArt {
    static constexpr unsigned white = 0xffffff, cream = 0xfff6cf, gold = 0xffc62a;

    static Own<Picture> glow(unsigned rgb);
    static Own<Picture> sparkle(unsigned rgb); // Four white points in a halo of this colour.
    static Own<Picture> star(unsigned rgb);
    // Light on the ground of a cell and around the item on it. It ends before the next item.
    static Own<Picture> warmth();
    static Own<Picture> halo(unsigned rgb); // A glow with rays, to stand behind an item.
    static Own<Picture> groundRing(unsigned rgb); // A circle that lies on the ground.
    static Own<Picture> puff();
};

}
