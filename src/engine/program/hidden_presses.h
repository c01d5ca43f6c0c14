#pragma once

#include <cstdint>

namespace quarrytide {

// Who changes windows with a mouse button held and lets it go there still holds it, as SDL sees it: the button hangs.
// SDL then hides its next press here, and reports only its release. Buttons are SDL's masks.
class HiddenPresses {
public:
    struct Found {
        uint32_t pressed = 0;
        bool isLost = false; // Nobody will report the release of a press that was found earlier.
    };
    // Looks once a frame for the difference between what SDL takes for held and what the display does. An X server
    // without XInput 2 tells SDL only once, so a press that SDL has reported itself is never lost here.
    Found search(uint32_t heldForSdl, uint32_t held);
    void released(uint32_t buttons); // SDL has reported it, and follows these buttons again.

private:
    uint32_t hanging = 0;
    uint32_t found = 0; // The presses that only this search has reported, until they end.
};

}
