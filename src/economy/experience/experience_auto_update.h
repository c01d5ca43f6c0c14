#pragma once

#include "data/time/backend_time.h"
#include "world/hud/ui_button_auto_update.h"

namespace quarrytide {

class BackwardTimer;
class CandyLabel;
class IExperienceController;
class VipManagerLogic;
struct ExperienceLevelInfo;

// The player's level on the HUD, with a bar that fills towards the next one. It also counts VIP's time down, and
// nothing else ends VIP on time.
class ExperienceAutoUpdate : public UIButtonAutoUpdate {
public:
    static constexpr float EXPERIENCE_FILL_TIME = 3; // The seconds that the bar takes from empty to full.

    // Set by the layout.
    Ref<CandyLabel> levelsCountLabel, levelExperience;
    Ref<UTweenable> progressbarNode; // Its object carries the progress bar.
    Ref<UTweenManager> tweenExpGUI;
    Ref<BackwardTimer> vipTimer;

    void onGameStart(Ref<MergeGameRunner> runner) override;
    void onClick(Ref<MergeGameRunner> runner, Ref<GameScene> scene) override;
    void subtractCount(int count) override;

private:
    int getCurrentCount() override;
    void updateDisplay(int newCount) override;
    void updateLevelExperience(int newCount, const ExperienceLevelInfo& levelInfo);
    void experienceProgressAnimation(float newValue);
    void followVip(Ref<VipManagerLogic> vip);
    void initVipTimer(const VipManagerLogic& vip);

    Ref<IExperienceController> controller;
    BackendTime vipTime; // The end of VIP, when it is known.
    bool onStart = true; // The first value is shown without an animation.
};

}
