#pragma once

namespace quarrytide {

// Lets the game run frame by frame and hands it what the window reports, until it has ended. Closing the window ends
// it, and so does an interrupt of the program; both leave nothing unsaved. The screen neither dims nor sleeps while the
// game runs, but may while it is paused.
void playInRealTime();

void setFrameRate(int framesPerSecond); // 60 at first

}
