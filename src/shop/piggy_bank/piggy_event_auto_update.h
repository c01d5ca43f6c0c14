#pragma once

#include "world/hud/ui_button_auto_update.h"

namespace quarrytide {

class AnimatedIcon;
class BackwardTimer;
class CandyLabel;
class PiggyEventManager;

// The piggy bank on the HUD, with its crystals and the time that is left. It shows only while an event runs, and shines
// while a small prize waits.
class PiggyEventAutoUpdate final : public UIButtonAutoUpdate {
public:
    // Set by the layout.
    Ref<CandyLabel> coinsLabel;
    Ref<BackwardTimer> piggyBackwardTimer; // It keeps running while the button is hidden.
    Ref<AnimatedIcon> animatedIcon;

    void onGameStart(Ref<MergeGameRunner> runner) override;
    void onClick(Ref<MergeGameRunner> mergeGameRunner, Ref<GameScene> scene) override;

private:
    int getCurrentCount() override;
    void updateDisplay(int newCount) override;

    void onEventChanged();
    void refreshPiggyEventIcon();
    void setTimer() const;
    void updateShine() const;

    Ref<PiggyEventManager> manager;
};

}
