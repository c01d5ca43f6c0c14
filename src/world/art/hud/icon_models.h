#pragma once

#include "engine/draw/model.h"
#include "world/art/hud/icons.h"

namespace quarrytide::toy {

void iconModel(Model& m, Icon icon);

}
