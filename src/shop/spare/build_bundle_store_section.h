#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"
#include "shop/build_bundle/build_bundle_manager.h"

namespace quarrytide {

// A part of a shop that shows one thing until the royal bundle unlocks, and another from then on.
class BuildBundleStoreSection : public Component {
public:
    Ref<SceneObject> lockedSection, unlockedSection; // Set by the layout.

    void setLockState(int currentLevel) const
    {
        const bool isUnlocked = currentLevel >= BuildBundleManager::UNLOCK_LEVEL;
        lockedSection->setActive(!isUnlocked);
        unlockedSection->setActive(isUnlocked);
    }
};

}
