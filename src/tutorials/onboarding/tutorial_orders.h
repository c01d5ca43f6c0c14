#pragma once

#include "tutorials/onboarding/tutorial_with_arrows.h"

namespace quarrytide {

// Teaches orders: the player makes the mayor's first one, which takes no time, and collects the inhabitants that it
// pays. The buttons for orders and for travel wait for the end of this lesson.
class Tutorial_Orders final : public TutorialWithArrows {
public:
    static Own<TutorialProgress> tutorialId();
    static bool canStartTutorial();
    static void startTutorial() { make<Tutorial_Orders>()->runTutorial(); }

    Tutorial_Orders();

private:
    enum class OrdersMessages { None = 0, StartOrder = 1, CollectReward = 2 };

    static constexpr int oldTutorialStep = 14;
    static constexpr int LEVEL_WITHOUT_LESSON = 4;
    static constexpr MergePoint initialPoint{20, -4};

    void onStart() override;
    int totalSteps() const override { return 3; }
    Task<> performStepAction(int step) override;
    void onTutorialFinished() override;

    Task<> secureOrdersStartPopUp();
    Task<> secureOrdersCollectPopUp();
    Task<> collectPopulationStep();
    Task<bool> showMayorAndOpenOrders(); // False when the lesson was skipped.
    void AppendArrow();
    void holdPopUpIfOrderCanBeFinished();
    Own<MergeCellContent> findMayor(); // May be none.
};

}
