#pragma once

#include "engine/core/task.h"

namespace quarrytide {

class GameScene;
class MergeGameRunner;
struct MiniRouteParams;

// Decides what the player sees of the battle pass: the start of a new one, the rewards of stages that were just
// reached, the running pass once after each log-in, or its end. It runs in a world scene's queue, when the scene is
// shown and whenever the manager asks for it.
struct BattlePassRoute {
    static void miniRoute(Ref<GameScene> scene, MiniRouteParams& params);
    static Task<> showChildRoutes(Ref<MergeGameRunner> gameRunner);
    static Task<> goOnIfDue(); // Asks for another run if a reward, the end or the next pass is due.

private:
    static Task<> displayChildRoutes(Ref<MergeGameRunner> gameRunner);
    // True once the pop-up of a new pass has gone. False at once when no pass starts, or when it is still charging.
    static Task<bool> startNewEvent(Ref<MergeGameRunner> gameRunner);
    static Task<> finishEvent(Ref<MergeGameRunner> gameRunner);
};

}
