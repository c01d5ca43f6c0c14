#pragma once

#include "engine/core/task.h"

namespace quarrytide {

class GameScene;

// The question that follows a declined offer at the end of a pass.
struct LastChance {
    static Task<bool> wantsOfferAgain(Ref<GameScene> scene); // False as well when the scene is gone.
};

}
