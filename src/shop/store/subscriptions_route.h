#pragma once

#include "engine/core/task.h"

namespace quarrytide {

class GameScene;
struct MiniRouteParams;

// The scenes' ways into the subscription manager.
struct SubscriptionsRoute {
    static void miniRoute(Ref<GameScene> scene, MiniRouteParams& params); // Finishes what the store has left open.
    static Task<> restorePurchases(); // The active scene is busy meanwhile.
};

}
