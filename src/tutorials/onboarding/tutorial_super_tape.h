#pragma once

#include "tutorials/framework/tutorial_base.h"

namespace quarrytide {

// Introduces the crown, which merges with any item: the player makes one of three pieces, and then drags it onto gems.
class Tutorial_SuperTape final : public TutorialBase {
public:
    static Own<TutorialProgress> tutorialId();
    static bool canStartTutorial();
    static void startTutorial(bool onStart) { make<Tutorial_SuperTape>(onStart)->runTutorial(); }

    explicit Tutorial_SuperTape(bool onGameStart);

private:
    enum class SuperTapeMessages { MergeTape = 0, MergeWithTape = 1 };

    static constexpr MergePoint initialPoint{2, -6};
    static constexpr MaskSize MASK_SIZE{12, 9};
    static constexpr Vector2 CAMERA_OFFSET{0, 1.5f};
    static constexpr double PAUSE_AFTER_MOVE = 1500; // In milliseconds.

    static bool cellIsIgnored() { return isPointIgnored(initialPoint); }

    void onStart() override;
    int totalSteps() const override { return 2; }
    Task<> performStepAction(int step) override { return step == 0 ? secureTapeMerge() : secureMergeWithTape(); }
    void onTutorialFinished() override;

    Task<> secureTapeMerge();
    Task<> secureMergeWithTape();

    const bool onGameStart; // The world has just opened, so there is no move whose end the player should see first.
};

}
