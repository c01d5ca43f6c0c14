#pragma once

namespace quarrytide {

// The program with a window calls this at the start of a run: from then on the game is heard, speaks the player's
// language, opens addresses in the browser and shares the system's clipboard.
void useDesktop();

}
