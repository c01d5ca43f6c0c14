#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class Picture;

// The pieces of the story's stage and of its speech bubbles.
struct DialogArt {
    static Own<Picture> upperBar(), lowerBar(); // The beams above and below a dialog. They fit any size.
    static Own<Picture> shade(); // A veil over the island that darkens downwards. It fits any size.
    static Own<Picture> tip(); // It rises from the text box's upper edge and points to the left, 110 x 80.
    static Own<Picture> onwards(); // The sign that a tap moves on, 44 x 44.
    static Own<Picture> speechBubble(); // It has no tip, and fits any size.
};

}
