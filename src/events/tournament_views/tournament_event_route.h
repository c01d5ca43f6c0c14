#pragma once

#include "engine/core/task.h"

namespace quarrytide {

class GameScene;
class MergeGameRunner;
struct MiniRouteParams;

// Looks after the running tournament, or starts a new one if it is time. A world asks for that when it shows and, since
// its window may stay open for days, also when a weekend begins and when a tournament ends.
struct TournamentEventRoute {
    static void miniRoute(Ref<GameScene> scene, MiniRouteParams& args);
    static Task<> displayChildRoutes(Ref<MergeGameRunner> gameRunner);
};

}
