#pragma once

#include "engine/core/object.h"

#include <functional>

namespace quarrytide {

class GameScene;
class MergeGameRunner;
struct MergeItem;

// Tells the player where a crop or a product comes from.
struct HowToGetItemRoute {
    // The callback runs once, when the player closes the pop-up. After the find button it doesn't run: the player stays
    // on the board, where an arrow shows the way.
    static void startRoute(Ref<MergeGameRunner> gameRunner, Ref<GameScene> scene, const MergeItem* itemToShowInfo,
        std::function<void()> callback);
};

}
