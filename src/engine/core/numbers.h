#pragma once

#include <cmath>
#include <concepts>

namespace quarrytide {

// The nearest whole number; a half goes to the even neighbour.
template <std::floating_point F>
F roundHalfEven(F value)
{
    return std::nearbyint(value);
}

// The same as an int; a number beyond its range gives the nearest int, and no number at all gives 0.
template <std::floating_point F>
int roundToInt(F value)
{
    const double rounded = std::nearbyint(static_cast<double>(value));
    if (rounded >= 2147483647.0) return 2147483647;
    if (rounded <= -2147483648.0) return -2147483647 - 1;
    return rounded == rounded ? static_cast<int>(rounded) : 0;
}

}
