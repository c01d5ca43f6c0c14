#pragma once

#include "engine/core/object.h"
#include "engine/core/task.h"

#include <functional>

namespace quarrytide {

class GameScene;

// Asks whether to stop something.
struct StopPopUpRoute {
    static Task<bool> confirm(Ref<GameScene> scene); // True only for a yes, before the pop-up begins to hide.
    // Runs yesAction on a yes, and the callback when the pop-up is closed without an answer. Both may be empty.
    static void startRoute(Ref<GameScene> scene, std::function<void()> yesAction, std::function<void()> callback);
};

}
