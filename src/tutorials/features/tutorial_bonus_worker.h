#pragma once

#include "tutorials/framework/tutorial_base.h"

namespace quarrytide {

// Introduces the bonus worker: the player merges one, drags it onto a building site, and looks at the time it has left.
class Tutorial_BonusWorker final : public TutorialBase {
public:
    static Own<TutorialProgress> tutorialId();
    static bool canStartTutorial() { return isDue(*tutorialId()) && bonusWorkerItemOnMap(); }
    static void startTutorial() { make<Tutorial_BonusWorker>(tutorialId())->runTutorial(); }

    using TutorialBase::TutorialBase;

private:
    enum class BonusWorkerMessages { MergeWorker = 0, UseWorker = 1, FirstBonusWorkerItem = 2, SeeWorkerTime = 3 };

    static constexpr auto FogZone15ID = "Fog-Zone-15"; // Whoever has opened it needs no lesson.
    static constexpr float FARTHEST_BUILDING = 10;
    static constexpr double PAUSE_AFTER_DROP = 500; // In milliseconds.

    static MergePoint& initialPoint(); // The searches start here. It follows the merged worker, and isn't stored.
    static const MergeItem* initialItem();
    static const MergeItem* targetItem();
    static const MergeItem* targetBuilding();
    static bool bonusWorkerItemOnMap();

    void onStart() override;
    int totalSteps() const override { return 4; }
    Task<> performStepAction(int step) override;

    Task<> secureMerge();
    Task<> dragWorkerOverItem();
    Task<> firstBonusWorkerItem();
    Task<> clickToSeeTime();
    Own<MergeCell> findNearest(const MergeItem* item);
};

}
