#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class Picture;

// Each world as a little island in the sea, for the pop-up that leads there.
struct Postcards {
    static Own<Picture> town();
    static Own<Picture> tropics();
};

}
