#pragma once

#include "board/model/merge_point.h"
#include "engine/core/object.h"

namespace quarrytide {

class Picture;

// The pictures of the fog, one for each fogged cell. All have one frame, whose middle stands on the middle of the cell.
struct FogArt {
    static constexpr int width = 400, height = 320; // in the units of the items' pictures

    // Heavy fog is opaque. A low puff hides no neighbour; tall ones break the rhythm of the cells. A hem is a low puff
    // behind open ground, whose underside the player sees.
    enum class Height { Low, Middle, Tall, Hem };
    static Own<Picture> heavy(MergePoint cell, Height puffHeight);
    // Light fog is a veil under a wisp, through which the items show.
    static Own<Picture> light(MergePoint cell);
    // A fair-weather cloud, for a sky.
    static Own<Picture> cloud(int variant);
};

}
