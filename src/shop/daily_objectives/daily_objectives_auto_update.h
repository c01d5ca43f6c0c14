#pragma once

#include "world/hud/ui_button_auto_update.h"

namespace quarrytide {

class AnimatedIcon;
class CandyLabel;
class DailyObjectivesManager;
class LockableContent;

// The HUD's button to the daily objectives. It counts the tasks that are done, and pulses while a reward waits. It is
// locked while the objectives aren't active.
class DailyObjectivesAutoUpdate final : public UIButtonAutoUpdate {
public:
    // Set by the layout.
    Ref<CandyLabel> taskCompletedQuantityLabel;
    Ref<AnimatedIcon> animatedIcon;
    Ref<LockableContent> lockable;

    void onGameStart(Ref<MergeGameRunner> runner) override;
    void onClick(Ref<MergeGameRunner> runner, Ref<GameScene> scene) override;

private:
    int getCurrentCount() override { return lastTaskQuantity; }
    void updateDisplay(int newCount) override;

    void refreshDailyObjectivesIcon();
    void updateDisplayProgress() const;
    void updateAttention() const;
    static void onLockedContentClick(GameScene& scene);
    void onOpenedContentClick(GameScene& scene) const;

    Ref<DailyObjectivesManager> manager;
    int lastTaskQuantity = -1;
};

}
