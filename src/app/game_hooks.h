#pragma once

namespace quarrytide {

// Tells the services what they ask of the game (services/game_hooks.h).
void setGameHooks();

}
