#pragma once

#include "data/time/backend_time.h"

namespace quarrytide {

// What an item's view tells a new pointer.
struct ItemPointerInfo {
    float parentHeight = 0; // The height of the view. The pointer stands on top of it.
    bool canSpeedUpBuilding = false;
    BackendTime customTime;
};

}
