#pragma once

#include "engine/core/task.h"
#include "shell/routes/mini_route.h"

namespace quarrytide {

// Asks an experienced player, every so many launches, to rate the game in its store.
struct RateMiniRoute {
    static void miniRoute(Ref<GameScene> scene, MiniRouteParams& args);
    static bool isTimeToShow(const MiniRouteParams& args);
    static bool isRated();

    static Task<> startRateRoute(Ref<GameScene> scene);

private:
    static void startRate();
};

}
