#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class Picture;

// What floats on and above the board, in square pictures that stay sharp at the closest zoom.
struct BalloonArt {
    static Own<Picture> gift();
    static Own<Picture> video();
    static Own<Picture> energySale(bool secondWorld);
    static Own<Picture> empty(); // Its ropes end at the picture's lower edge.
    static Own<Picture> bubble(); // A soap bubble. It lies over the item that it holds.
};

}
