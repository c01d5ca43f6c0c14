#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class GameScene;

// Keeps a scene's counters from following their values until the end of its scope. The scene may go meanwhile.
class HeldCounters {
public:
    explicit HeldCounters(const Ref<GameScene>& scene);
    ~HeldCounters();
    HeldCounters(const HeldCounters&) = delete;
    HeldCounters& operator=(const HeldCounters&) = delete;

private:
    Ref<GameScene> scene;
};

}
