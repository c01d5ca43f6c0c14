#pragma once

#include "tutorials/widgets/lockable_content.h"
#include "world/board_view/basic_animation_assets.h"

#include <vector>

namespace quarrytide {

class Sprite;

// A button that is grey while it is locked. This is only its look: it takes clicks in both states.
class LockableButton : public LockableContent {
public:
    SpriteShader lockedShader{.grey = true}, unlockedShader;
    std::vector<Ref<Sprite>> paintableSprites;
    std::vector<Ref<SceneObject>> activeInUnlockedState, activeInLockedState;

    void lockContent() override { showLocked(true); }
    void unlockContent() override { showLocked(false); }

private:
    void showLocked(bool locked);
};

}
