#pragma once

#include "tutorials/onboarding/tutorial_with_arrows.h"

namespace quarrytide {

// Leads through the third zone: the player opens it, clears its two trees and opens the chests that they leave. A last
// arrow shows where the inhabitants for the fourth zone come from.
class Tutorial_SecondProduceItems final : public TutorialWithArrows {
public:
    static Own<TutorialProgress> tutorialId();
    static bool canStartTutorial();
    static void startTutorial() { make<Tutorial_SecondProduceItems>()->runTutorial(); }

    Tutorial_SecondProduceItems();

private:
    static constexpr MergePoint source1{16, -16}, source2{12, -22};
    static constexpr auto FogZone3ID = "Fog-Zone-3", FogZone4ID = "Fog-Zone-4";

    void onStart() override;
    int totalSteps() const override { return 4; }
    Task<> performStepAction(int step) override;
    void onTutorialFinished() override;

    Task<> waitForZoneOpen();
    Task<> waitForSourceProduced();
    Task<> waitForChestOpened();
    Task<> lastPlayerStep();
    Task<> lastPlayerHeroStep();
};

}
