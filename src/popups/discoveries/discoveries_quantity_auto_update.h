#pragma once

#include "world/hud/ui_button_auto_update.h"

namespace quarrytide {

class AnimatedIcon;
class LockableContent;

// The HUD's button to the book of discoveries. It counts nothing, but calls for attention while a reward waits. It is
// locked until its tutorial runs.
class DiscoveriesQuantityAutoUpdate : public UIButtonAutoUpdate {
public:
    // Set by the layout.
    Ref<AnimatedIcon> animatedIcon;
    Ref<LockableContent> lockableContent;

    void onGameStart(Ref<MergeGameRunner> runner) override;
    void onClick(Ref<MergeGameRunner> runner, Ref<GameScene> scene) override;
    void refreshStatus();
    void checkDiscoveriesAvailability();

private:
    int getCurrentCount() override { return 0; }
    void updateDisplay(int) override { }
    void onOpenedContentClick(Ref<MergeGameRunner> runner, Ref<GameScene> scene);
};

}
