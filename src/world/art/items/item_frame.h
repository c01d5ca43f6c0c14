#pragma once

#include "board/model/merge_size.h"
#include "engine/core/vector.h"

namespace quarrytide {

// The rectangle that an item's board picture fills, in picture units. A cell is 200 wide.
//
// The frame's bottom edge touches the near corner of the item's base cell, so a sprite with its pivot at the bottom
// stands at y = BOTTOM from that cell's middle. A frame of two cells is also moved 50 towards the second cell.
struct ItemFrame {
    static constexpr float BOTTOM = -58;

    Vector2 size; // 200 x 250 on one cell, 300 x 300 on two, 400 x 500 on four.
    Vector2 origin; // The middle of the footprint, where the model stands, from the frame's bottom left.

    static ItemFrame of(MergeSize footprint)
    {
        switch (footprint.width + footprint.height) {
        case 0:
            return {{200, 250}, {100, 58}};
        case 1:
            return {{300, 300}, {150, 87}};
        default:
            return {{400, 500}, {200, 116}};
        }
    }
    Rect aroundOrigin() const { return {-origin.x, -origin.y, size.x, size.y}; }
};

}
