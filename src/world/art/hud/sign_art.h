#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class Picture;

// The pictures of what hangs over, stands around or points at an item.
struct SignArt {
    // The segments of a bar fit any size. The right end is the left one, mirrored.
    enum class Segment { Whole, LeftEnd, Middle };
    static Own<Picture> barTrack(Segment segment);
    static Own<Picture> barFill(Segment segment, unsigned rgb = 0xffb21e);

    static Own<Picture> redBubble(); // It covers HudArt::bubble() of the same size.

    // The outline of a footprint on the ground, in white. The footprint's middle is the picture's.
    static Own<Picture> footprintFrame(int cellsAlongX, int cellsAlongY);

    // The scaffold of a building on four cells, 420 x 300 each. The footprint's middle lies 120 above the bottom.
    static Own<Picture> scaffoldPlatform();
    static Own<Picture> scaffoldWalls(bool front);
    static constexpr float STOREY_HEIGHT = 52;

    static Own<Picture> arrow(); // 100 x 100. It points down, and its tip touches the bottom edge.
    static Own<Picture> hand(); // 150 x 150. The fingertip lies at (34, 128).
    static Own<Picture> spotlight(); // White, with a clear spot that fades out well before the edges.
};

}
