#pragma once

#include "engine/core/numbers.h"

#include <algorithm>
#include <limits>

namespace quarrytide {

struct PurchaseHelpers {
    // The nearest multiple of the step, but one step at least. A half goes to the even multiple.
    static int roundToNearest(float target, int toNearest)
    {
        const int steps = roundToInt(target / static_cast<float>(toNearest));
        return toNearest * std::clamp(steps, 1, std::numeric_limits<int>::max() / toNearest);
    }
};

}
