#pragma once

#include "engine/core/task.h"
#include "engine/ui/sprite.h"
#include "events/battle_pass/battle_pass_rewards_info.h"
#include "shell/tween/custom_action.h"

#include <functional>
#include <optional>
#include <vector>

namespace quarrytide {

class CandyLabel;
class MainBattlePassPopUp;
class SingularBPItem;
class StateLayout;

// One column of the battle pass: a segment of the bar between the stage's free and royal rewards. The first column
// also holds the rewards that need no points, if the pass has any. Times are in seconds.
class SingularBPStage : public Component {
public:
    enum class BpStageStyle { Corner = 0, Main = 1 };

    class ProgressAnimation final : public UCustomActionComponent<ProgressAnimation, float, Sprite> {
        float readValue() override { return component->fillAmount; }
        void writeValue(float value) override { component->fillAmount = value; }
    };

    static constexpr auto TEMPLATE = "SingularBPStage";
    static void layOut(Ref<SceneObject> root);

    // Set by the layout. The cells are hidden until they get a reward.
    Ref<Sprite> stageProgressSprite, stageProgressBackground, divisor;
    Ref<CandyLabel> pointsLabel;
    Ref<SingularBPItem> freeBPInitialItem, royalBPInitialItem, freeBPRewardItem, royalBPRewardItem;
    Ref<UTweenManager> tween;
    Ref<UTweenable> node; // It fills the bar.
    Ref<StateLayout> progressStyle;

    Ref<MainBattlePassPopUp> popUp;
    BattlePassRewardsInfo rewardsInfo;
    std::optional<BattlePassRewardsInfo> initialRewardsInfo;

    void init(const BattlePassRewardsInfo& stageRewards, bool isFirst, bool isLast, std::function<void()> onAcquired);
    void initInitial(const BattlePassRewardsInfo& initialRewards, std::function<void()> onAcquired);

    // Fills the bar from where it stands, or with setInitial from `from`, and restyles the cells.
    void setProgress(float from, float to, float time, float delay, bool setInitial);

    bool canBeClaimed() const;
    bool showNextArrow(); // Only the first cell with something to collect shows one. False when none does.
    void disableButtons();
    Task<> forceCollect(); // Collects what is ready, one reward after the other.

private:
    void fillCells(const BattlePassRewardsInfo& info, Ref<SingularBPItem> free, Ref<SingularBPItem> royal,
        const std::function<void()>& onAcquired);
    std::vector<Ref<SingularBPItem>> shownCells() const; // In the order of collecting.
};

}
