#pragma once

#include "board/model/merge_item_types.h"
#include "engine/draw/model.h"
#include "world/art/kit/mood.h"

// The heroes and the pieces that they are merged from. Levels count from 0.
namespace quarrytide::toy {

void hero(Model& m, HeroType type, Mood mood = Mood::Happy); // It is 120 high and stands on no base.
void topHat(Model& m, int level);
void hammer(Model& m, int level);

}
