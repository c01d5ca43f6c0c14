#pragma once

#include "tutorials/framework/tutorial_base.h"

namespace quarrytide {

// Teaches that merging five items in place of three gives a bonus.
class Tutorial_MergeX5 final : public TutorialBase {
public:
    static Own<TutorialProgress> tutorialId();
    static bool canStartTutorial();
    static void startTutorial(bool onStart) { make<Tutorial_MergeX5>(onStart)->runTutorial(); }

    explicit Tutorial_MergeX5(bool onGameStart);

private:
    enum class MergeX5Messages { None = 0, Initial = 1, AfterMerge = 2, GeneralInfo = 3 };

    static constexpr auto oldTutorialId = "How-To-Play";
    static inline const std::vector<int> oldTutorialStep{19, 20};
    static constexpr auto FogZone4ID = "Fog-Zone-4";
    static constexpr MergePoint initialPoint{2, -20};
    static constexpr MaskSize MASK_SIZE{12, 9};
    static constexpr Vector2 CAMERA_OFFSET{0, 1.5f};
    static constexpr double PAUSE_AFTER_MOVE = 1500; // In milliseconds.

    static bool cellIsIgnored() { return isPointIgnored(initialPoint); }

    void onStart() override;
    int totalSteps() const override { return 2; }
    Task<> performStepAction(int step) override { return step == 0 ? secureMergeX5() : showGeneralInfo(); }
    void onTutorialFinished() override { startNextTutorial(); }

    Task<> secureMergeX5();
    Task<> showGeneralInfo();

    const bool onGameStart; // The world has just opened, so there is no move whose end the player should see first.
};

}
