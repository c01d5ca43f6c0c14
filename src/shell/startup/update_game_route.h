#pragma once

#include "engine/core/task.h"

namespace quarrytide {

// Sends the player of an old game to the store.
struct UpdateGameMiniRoute {
    // Ends after the way to the store or the closing of the pop-up; false when the pop-up was lost without an answer.
    static Task<bool> run();
    static void startUpdateRoute(std::function<void()> callback);
};

}
