#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class Picture;

// The things that messages are about, where no icon stands for them. All are square.
struct MessageArt {
    static Own<Picture> bell();
    static Own<Picture> boat();
    static Own<Picture> lighthouse();
};

}
