#pragma once

#include "engine/core/object.h"

#include <functional>

namespace quarrytide {

class GameScene;
class MergeGameRunner;

struct DailyVideoPopUpRoute {
    // Shows the overview of the daily videos. The callback, which may be none, hears once that it has gone.
    static void startRoute(Ref<GameScene> scene, const MergeGameRunner& gameRunner, std::function<void()> callback);
};

}
