#pragma once

#include "world/hud/ui_button_auto_update.h"

namespace quarrytide {

class AnimatedIcon;
class LockableButton;

// The HUD's button to the market. It counts nothing, and beckons while the free chest waits.
class MarketQuantityAutoUpdate : public UIButtonAutoUpdate {
public:
    // Set by the layout.
    Ref<AnimatedIcon> animatedIcon;
    Ref<LockableButton> lockableButton;

    void onGameStart(Ref<MergeGameRunner> runner) override;
    void onClick(Ref<MergeGameRunner> runner, Ref<GameScene> scene) override;

private:
    int getCurrentCount() override { return 0; }
    void updateDisplay(int) override { }
    void updateAnimatedIcon() const;
    bool isFreeChestAvailable() const;
};

}
