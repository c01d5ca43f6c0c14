#pragma once

#include "world/hud/ui_button_auto_update.h"

namespace quarrytide {

class CandyLabel;
class IPopulationController;

// The inhabitants of the open world on the HUD.
class PopulationAutoUpdate : public UIButtonAutoUpdate {
public:
    // Set by the layout.
    Ref<CandyLabel> populationQuantityLabel;
    Ref<Sprite> populationIcon;

    void onGameStart(Ref<MergeGameRunner> runner) override;
    void onClick(Ref<MergeGameRunner> runner, Ref<GameScene> scene) override;

private:
    int getCurrentCount() override;
    void updateDisplay(int newCount) override;

    Ref<IPopulationController> populationController;
};

}
