#pragma once

#include "world/hud/ui_button_auto_update.h"

namespace quarrytide {

class CandyLabel;
class IWorkersController;

// The free workers on the HUD, and how many there are in all.
class WorkerQuantityAutoUpdate : public UIButtonAutoUpdate {
public:
    // Set by the layout.
    Ref<CandyLabel> workersQuantityLabel;
    Ref<Sprite> workerIcon;

    void onGameStart(Ref<MergeGameRunner> runner) override;
    void onClick(Ref<MergeGameRunner> runner, Ref<GameScene> scene) override;

private:
    int getCurrentCount() override;
    void updateDisplay(int newCount) override;

    Ref<IWorkersController> controller;
};

}
