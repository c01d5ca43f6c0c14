#pragma once

#include "engine/draw/pixels.h"

namespace quarrytide {

// The window's icon: a block of stone on a green island in the sea.
Pixels gameIcon();

}
