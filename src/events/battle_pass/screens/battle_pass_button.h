#pragma once

#include "engine/scene/routine.h"
#include "runtime/subjects/subject_context.h"
#include "world/hud/ui_button_auto_update.h"

#include <string>

namespace quarrytide {

class AnimatedIcon;
class BackwardTimer;
class BattlePassManager;
class CandyLabel;
class PrefabStorage;
class StateLayout;
struct BattlePassTheme;

enum class BattlePassButtonState { Default = 0, Gray = 1 };

// The battle pass on the HUD. It counts down to the end of the charge, then shows the points and the time that is left.
// Points from the board fly to it. Each kind of pass has a template of its own.
class BattlePassButton : public UIButtonAutoUpdate {
public:
    static PrefabStorage addTemplates(); // Answers them by the id of their pass.

    // Set by the layout.
    Ref<BackwardTimer> battlePassBackwardTimer;
    Ref<CandyLabel> stageProgressLabel;
    Ref<ProgressBar> pointsProgress, stagesProgressBar; // The way to the next stage, and through all stages.
    Ref<AnimatedIcon> animatedIcon;
    Ref<SceneObject> arrow;
    Ref<StateLayout> stateLayout;

    std::string battlePassId;

    void init(const std::string& forID, Ref<MergeGameRunner> mergeGameRunner);
    bool tryDisableBattlePassButton(); // Hides the button unless a pass is active, and answers whether it did.
    void onClick(Ref<MergeGameRunner> runner, Ref<GameScene> scene) override;
    void disabled() override;

protected:
    Template flyingPrizePrefab() const override;
    int getCurrentCount() override;
    void updateDisplay(int newCount) override { updateProgress(newCount); }

private:
    static void layOut(Ref<SceneObject> root, const BattlePassTheme& theme);

    void showWarmUp();
    void chargedBattlePass();
    void showBattlePassStarted();
    Task<> openMainPopUp();
    void updateProgress(int newCount); // The count is that of points which have just landed.
    void showPoints(int shownCount);
    void attentionIcon(int count);
    Routine showArrowForAWhile();

    Ref<BattlePassManager> manager;
    bool isBattlePassCharged = false;
    const Own<ManualSubjectContext> childContext = make<ManualSubjectContext>(); // For what the countdown ends in.
    RunningRoutine showArrow;
};

}
