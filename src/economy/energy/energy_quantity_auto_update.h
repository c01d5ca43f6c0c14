#pragma once

#include "world/hud/ui_button_auto_update.h"

namespace quarrytide {

class AnimatedIcon;
class BackwardTimer;
class CandyLabel;
class IEnergyController;
class StateLayout;

// The energy on the HUD: the amount and the maximum, with the time until the next unit; or, while energy is unlimited,
// the time for which it stays so.
class EnergyQuantityAutoUpdate : public UIButtonAutoUpdate {
public:
    enum class TimerState { WithTimer = 0, WithoutTimer = 1 };
    enum class EnergyState { Limited = 0, Unlimited = 1 };

    // Set by the layout.
    Ref<CandyLabel> countLabel, timerLabel;
    Ref<BackwardTimer> unlimitedEnergyTimer;
    Ref<StateLayout> timerLayout, energyStateLayout;
    Ref<Sprite> energyIcon;
    Ref<AnimatedIcon> animatedIcon; // It pulses while the lottery has a prize to claim.

    void onGameStart(Ref<MergeGameRunner> runner) override;
    void onClick(Ref<MergeGameRunner> runner, Ref<GameScene> scene) override;

private:
    static constexpr auto fullEnergyColor = "6FA40F"; // It marks an amount above the maximum.

    int getCurrentCount() override;
    void updateDisplay(int newCount) override;
    void updateEnergyDisplay(int currentEnergy, int maxEnergy);
    void toggleTimer(bool isEnergyFull);
    void updateTimer();
    void updatePinStatus();
    void updateEnergyState();

    Ref<IEnergyController> controller;
};

}
