#pragma once

#include "engine/core/task.h"

namespace quarrytide {

// Asks a player who still has the default name for a name of their own.
struct EnsurePlayerNameRoute {
    static bool isNameSet();

    // It ends when the player closes the pop-up, with a name or without, and also when the pop-up is lost.
    static Task<> startRoute();
};

}
