#pragma once

#include "world/hud/ui_button_auto_update.h"

namespace quarrytide {

class LockableContent;

// The HUD's button to the other world. It counts nothing. In the main world it is locked until the player has learnt
// about orders.
class TravelQuantityAutoUpdate : public UIButtonAutoUpdate {
public:
    Ref<LockableContent> lockableContent; // Set by the layout.

    void onGameStart(Ref<MergeGameRunner> runner) override;
    void onClick(Ref<MergeGameRunner> runner, Ref<GameScene> scene) override;

private:
    int getCurrentCount() override { return 0; }
    void updateDisplay(int) override { }
    void refreshStatusMainWorld();
};

}
