#pragma once

#include "board/model/merge_item_types.h"
#include "engine/core/object.h"
#include "world/art/kit/mood.h"

namespace quarrytide {

class Picture;

// Square pictures of the twelve heroes, made from the models that stand on the board.
struct HeroPortraits {
    // Head and shoulders, for locks, tasks and orders.
    static Own<Picture> face(HeroType hero, Mood mood = Mood::Happy);
    // All of the hero and large, for dialogs. Its first painting takes long: order it ahead with Canvas::paintSoon.
    static Own<Picture> figure(HeroType hero, Mood mood = Mood::Happy);
};

}
