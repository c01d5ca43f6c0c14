#pragma once

namespace quarrytide {

// Hands everything that the player did with window, mouse, fingers and keys on to the game.
void readWindowEvents();

}
