#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class GameScene;
class LoadingOverlay;

// Shows a scene's busy overlay until the end of its scope. The scene may be missing, or go meanwhile.
class BusySign {
public:
    explicit BusySign(const Ref<GameScene>& scene);
    ~BusySign();
    BusySign(const BusySign&) = delete;
    BusySign& operator=(const BusySign&) = delete;

private:
    Ref<LoadingOverlay> overlay;
};

}
