#pragma once

#include "engine/core/per_run.h"
#include "engine/scene/component.h"

namespace quarrytide {

// A scene or a pop-up: something with a place of its own in the pile on the screen.
class ISceneLayer : public Component {
public:
    int myDepth = 20; // The depth of the layer's panel. The layer gets its own when it is created.

    // Engine scenes of game scenes load one at a time.
    static bool acquireSceneLoadingLock() { return !std::exchange(*isSceneLoadingLocked, true); }
    static void releaseSceneLoadingLock() { *isSceneLoadingLocked = false; }

protected:
    static inline PerRun<bool> isSceneLoadingLocked;
};

}
