#pragma once

#include "engine/core/task.h"

namespace quarrytide {

class GameScene;
class MergeGameRunner;
struct MiniRouteParams;

// When a world shows, it looks after the running tournament, or starts a new one if it is time.
struct TournamentEventRoute {
    static void miniRoute(Ref<GameScene> scene, MiniRouteParams& args);
    static Task<> displayChildRoutes(Ref<MergeGameRunner> gameRunner);
};

}
