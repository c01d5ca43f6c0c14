#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class GameScene;

// Holds a scene's counters still while a purchase is processed. A scene without counters is left alone.
struct GameSceneExtensions {
    static void blockAutoUpdate(const Ref<GameScene>& scene);
    static void unblockAutoUpdate(const Ref<GameScene>& scene);
};

}
