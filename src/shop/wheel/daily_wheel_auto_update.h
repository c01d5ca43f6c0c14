#pragma once

#include "world/hud/ui_button_auto_update.h"

namespace quarrytide {

class AnimatedIcon;
class LockableContent;

// The button of the fortune wheel on the main island. It is locked below the wheel's level and while no spin is left,
// and it beckons while a free spin waits.
class DailyWheelAutoUpdate : public UIButtonAutoUpdate {
public:
    static Ref<DailyWheelAutoUpdate> addTo(const Ref<SceneObject>& hud);

    // Set by the layout.
    Ref<LockableContent> lockableFortuneWheel;
    Ref<AnimatedIcon> animatedIcon;

    void onGameStart(Ref<MergeGameRunner> runner) override;
    void onClick(Ref<MergeGameRunner> runner, Ref<GameScene> scene) override;
    int getCurrentCount() override { return 0; }
    void updateDisplay(int) override { } // The button shows no number.

private:
    void checkSpins();
    void followSpins();
    void activateFeature(Ref<MergeGameRunner> runner);
    static void onLockedContentClick(const MergeGameRunner& runner, GameScene& scene);
    void onOpenedContentClick(Ref<MergeGameRunner> runner, GameScene& scene) const;

    bool isFollowingSpins = false;
};

}
