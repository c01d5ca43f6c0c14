#pragma once

#include "engine/draw/model.h"

// The four chains of animals on the second island. Levels count from 0.
namespace quarrytide::toy {

void monkeyChain(Model& m, int level);
void bearChain(Model& m, int level);
void catChain(Model& m, int level);
void birdChain(Model& m, int level);

}
