#pragma once

#include "engine/core/task.h"

namespace quarrytide {

class GameScene;

// Deletes the player's progress on the backend and begins the game anew.
struct ResetProgressRoute {
    // Asks first, unless it is forced. True when the progress is gone and the game reloads.
    static Task<bool> run(Ref<GameScene> scene, bool force);
    // The callback is called only when nothing was reset.
    static void startResetProgressRoute(Ref<GameScene> scene, std::function<void()> callback, bool force);
};

}
