#pragma once

#include "tutorials/onboarding/tutorial_with_arrows.h"

namespace quarrytide {

// Teaches the wood mine: the player builds it, waits for it and takes it over, and then works it for the first time.
class Tutorial_Mine final : public TutorialWithArrows {
public:
    static Own<TutorialProgress> tutorialId();
    static bool canStartTutorial() { return isDue(*tutorialId()) && mineItemOnMap(); }
    static void startTutorial() { make<Tutorial_Mine>()->runTutorial(); }

    Tutorial_Mine();

private:
    static constexpr MergePoint initialPoint{4, 4};

    static const MergeItem* mineReloadItem(); // The mine as the map holds it, before it is built.
    static const MergeItem* mineItem();
    static const MergeItem* mineOfStep(int step);
    static bool mineItemOnMap(); // The one that the stored step needs.

    int totalSteps() const override { return 7; }
    Task<> performStepAction(int step) override;

    Task<> firstMineItem(Own<MergeCell> cell);
    Task<> firstBuildMineItem(Own<MergeCell> cell);
    Task<> firstMineRechargeItem();
    Task<> firstProduceMineItem(Own<MergeCell> cell);
    Task<> firstStartProduceMineItem(Own<MergeCell> cell);
    Task<> pointUntil(MoveType move, Own<MergeCell> cell, std::function<bool()> isArrowDone);
    Own<MergeCellContent> find(const MergeItem* item); // May be none.
};

}
