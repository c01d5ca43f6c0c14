#pragma once

#include "world/hud/ui_button_auto_update.h"

namespace quarrytide {

class CandyLabel;

// The player's crystals on the HUD. A tap opens the crystals shop.
class CrystalsQuantityAutoUpdate : public UIButtonAutoUpdate {
public:
    Ref<CandyLabel> crystalsLabel; // Set by the layout.

    void onGameStart(Ref<MergeGameRunner> runner) override;
    void onClick(Ref<MergeGameRunner> runner, Ref<GameScene> scene) override;

private:
    int getCurrentCount() override;
    void updateDisplay(int newCount) override;
};

}
