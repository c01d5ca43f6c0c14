#pragma once

namespace quarrytide {

// Lets the game run frame by frame and hands it what the window reports, until it has ended. Closing the window ends
// it, and so does an interrupt of the program; both leave nothing unsaved.
void playInRealTime();

void setFrameRate(int framesPerSecond); // 60 at first
void keepScreenAwake(); // it neither dims nor sleeps while the game runs

}
