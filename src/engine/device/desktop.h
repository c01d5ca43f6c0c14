#pragma once

#include "engine/draw/pixels.h"

namespace quarrytide {

// The program with a window calls this at the start of a run: from then on the game is heard, speaks the player's
// language, opens addresses in the browser, shares the system's clipboard and shows notes on the desktop, under its
// name and icon.
void useDesktop(const std::string& gameName, const Pixels& icon);

}
