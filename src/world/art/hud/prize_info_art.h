#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class Picture;

struct PrizeInfoArt {
    static Own<Picture> bubble(); // The cream background of a list of prizes. It fits any size.
    static Own<Picture> tip(); // It hangs from the bubble's lower edge, and covers the rim there. 56 x 44.
};

}
