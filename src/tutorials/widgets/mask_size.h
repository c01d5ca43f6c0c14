#pragma once

#include <array>

namespace quarrytide {

using MaskSize = std::array<int, 2>; // The width and the height of a mask's window, in the mask's own units.

}
