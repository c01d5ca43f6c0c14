/*
 * Holds the hooks through which the services reach the game.
 */
#include "services/game_hooks.h"

namespace quarrytide {

PerRun<GameHooks> GameHooks::current;

}
