#pragma once

#include "engine/core/object.h"
#include "engine/core/vector.h"

#include <vector>

namespace quarrytide {

class Picture;

// The pictures of one level of an item, or of one offer in a shop.
struct SpritesParameters {
    Own<Picture> sprite; // The bare model in a square, for pop-ups and flights.
    float spriteRelativeWidth = 1; // The viewer's width divided by the picture's side.
    Vector2 spriteRelativeCenter{0.5f, 0.5f}; // In shares of the viewer's width.
    Own<Picture> boardSprite; // The model in its footprint's frame, with its shadow and its level badge.

    // Past the end it gives the first entry. A list that is missing or empty gives none.
    static const SpritesParameters* tryGetParams(int index, const std::vector<SpritesParameters>* list);
};

}
