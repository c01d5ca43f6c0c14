#pragma once

namespace quarrytide {

// Opens the scene from which the whole game follows. Before it the run has its folder, its window and its backend.
void startGame();

}
