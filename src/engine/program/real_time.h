#pragma once

namespace quarrytide {

// Lets the game run at 60 frames a second and hands it what the window reports, until it has ended. Closing the window
// ends it, and so does an interrupt of the program; both leave nothing unsaved.
void playInRealTime();

}
