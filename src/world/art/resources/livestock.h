#pragma once

#include "engine/draw/model.h"

// The animals of the main island's farms. Each stands on the origin and looks along z.
namespace quarrytide::toy {

void farmPig(Model& m); // 46 long and 34 high.
void farmSheep(Model& m); // 46 long and 40 high.
void farmCow(Model& m); // 58 long and 48 high.

}
