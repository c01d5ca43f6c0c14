#pragma once

#include "engine/draw/model.h"
#include "world/art/hud/icons.h"

namespace quarrytide::toy {

void iconModel(Model& m, Icon icon);
void lockedParcel(Model& m); // Wrapped in plain paper, so that nobody can tell what is in it.
void giftBox(Model& m, unsigned paper, unsigned ribbon);
// A striped balloon whose ropes end at a height of 30. What it carries stands on the origin.
void envelope(Model& m, unsigned rgb);

}
