#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class Picture;

// The pieces of the orders pop-up and of the heroes' bubbles.
struct OrdersArt {
    static constexpr float SIGN_HEIGHT = 80; // The wooden sign at the stall's foot, which bears the hero's name.
    static constexpr float SPEECH_TIP = 26; // The room that the tip of the speech takes on the left.

    static Own<Picture> stall(); // A shore under a striped awning, in which the hero stands. It fits any size.
    static Own<Picture> sign(); // The stall's sign alone. It fits any size.
    static Own<Picture> speech(); // A sheet of paper with a tip that points at the hero. It fits any size.
    static Own<Picture> done(); // A green dot with a tick, 60 x 60.
    static Own<Picture> emptySlot(); // A hollow with the outline of a hero who has yet to come, 128 x 128.
};

}
