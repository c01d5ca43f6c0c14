#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

namespace quarrytide {

// What the player holds stops at the largest whole number, and spending it stops at 0.
inline int addAmount(int held, int gained)
{
    using Range = std::numeric_limits<int>;
    return static_cast<int>(std::clamp<int64_t>(int64_t{held} + gained, Range::min(), Range::max()));
}
inline int subtractAmount(int held, int spent)
{
    return static_cast<int>(std::clamp<int64_t>(int64_t{held} - spent, 0, std::numeric_limits<int>::max()));
}

}
