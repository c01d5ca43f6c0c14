#pragma once

#include "shell/layouts/place.h"

namespace quarrytide {

// A scrolling page of the cards of items. A few cards grow, so that they don't get lost on it.
struct CardPage {
    ListParts list;
    int columns; // The most that stand side by side.
    float smallest, largest; // The cards' scale: `smallest` once the page scrolls.

    void arrange() const; // Puts the cards in their places, and shows the beginning.
};

}
