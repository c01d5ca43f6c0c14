#pragma once

#include "tutorials/onboarding/tutorial_with_arrows.h"

namespace quarrytide {

// Teaches producing: the player clears two trees, harvests the first field and collects its wheat.
class Tutorial_FirstProduceItems final : public TutorialWithArrows {
public:
    static Own<TutorialProgress> tutorialId();
    static bool canStartTutorial();
    static void startTutorial() { make<Tutorial_FirstProduceItems>()->runTutorial(); }
    static bool allowCropsPointer(); // False until the lesson has come to the field.
    static bool hasPassedOldTutorial();

    Tutorial_FirstProduceItems();

private:
    static constexpr MergePoint source1{14, 0}, source2{20, 2}, wheat{12, -6}, mayorPoint{16, -10};
    static constexpr int WHEAT_FOR_AN_ORDER = 3;
    static constexpr int WHEAT_THAT_MAY_STAY = 4; // With no more than this on the board, the player has understood.

    void onStart() override;
    int totalSteps() const override { return 3; }
    Task<> performStepAction(int step) override;
    void onTutorialFinished() override;

    Task<> waitForSourceProduced();
    Task<> waitCropsProducedItems();
    Task<> waitCropsCollected();
    Task<> setArrowToItemAndAwait(const MergeItem* item, MoveType awaitForMove, int itemsCount);
    void blockMayorAlone();
};

}
