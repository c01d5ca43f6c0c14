#pragma once

#include "world/hud/ui_button_auto_update.h"

namespace quarrytide {

class CandyLabel;
class IExperienceController;
struct ExperienceLevelInfo;

// The player's level on the HUD, with a bar that fills towards the next one.
class ExperienceAutoUpdate : public UIButtonAutoUpdate {
public:
    static constexpr float EXPERIENCE_FILL_TIME = 3; // The seconds that the bar takes from empty to full.

    // Set by the layout.
    Ref<CandyLabel> levelsCountLabel, levelExperience;
    Ref<UTweenable> progressbarNode; // Its object carries the progress bar.
    Ref<UTweenManager> tweenExpGUI;

    void onGameStart(Ref<MergeGameRunner> runner) override;
    void subtractCount(int count) override;

private:
    int getCurrentCount() override;
    void updateDisplay(int newCount) override;
    void updateLevelExperience(int newCount, const ExperienceLevelInfo& levelInfo);
    void experienceProgressAnimation(float newValue);

    Ref<IExperienceController> controller;
    bool onStart = true; // The first value is shown without an animation.
};

}
