#pragma once

#include "board/model/merge_size.h"
#include "engine/core/vector.h"

#include <algorithm>

namespace quarrytide {

// The way from an item's base cell to a sign that hangs over its whole footprint, `height` units up.
inline Vector3 footprintOffset(MergeSize size, float height)
{
    return {static_cast<float>((size.width - size.height) * 50),
        static_cast<float>(std::clamp((size.width + size.height) * 50, 0, 50)) + height, 500};
}

}
