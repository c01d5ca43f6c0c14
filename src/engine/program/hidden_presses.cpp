#include "engine/program/hidden_presses.h"

#include <utility>

namespace quarrytide {

HiddenPresses::Found HiddenPresses::search(uint32_t heldForSdl, uint32_t held)
{
    const uint32_t hung = std::exchange(hanging, heldForSdl & ~held);
    const uint32_t pressed = hung & held;
    // Such a press may have moved the window, and its release was the window manager's. A release that SDL has yet to
    // report hangs in one frame only.
    const uint32_t lost = found & hung & hanging;
    found = (found | pressed) & ~lost;
    return {pressed, lost != 0};
}

void HiddenPresses::released(uint32_t buttons)
{
    hanging &= ~buttons;
    found &= ~buttons;
}

}
