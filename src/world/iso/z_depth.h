#pragma once

namespace quarrytide {

// The depth classes of what stands on the board. A class names a drawing zone and a base depth in it.
enum class ZDepth {
    ItemsNormal = 0,
    FlyingDepth = 1,
    DraggingDepth = 2,
    PreDestroy = 3,
    BelowNormal = 4,
    UIDepth = 5,
    UIDepthPointers = 6,
    UnderClouds = 7
};

}
