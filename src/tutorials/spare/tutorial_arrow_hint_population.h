#pragma once

#include "tutorials/framework/watching_tutorial.h"

namespace quarrytide {

// Retired: nothing arms it. At level 4 it points at the smallest population building until that is collected.
class Tutorial_ArrowHintPopulation final : public WatchingTutorial<Tutorial_ArrowHintPopulation> {
public:
    static Own<TutorialProgress> tutorialId();
    static bool watch(Ref<ISubjectContext> context, std::function<void()> onChange); // It watches the moves.
    static bool checkConditions();

private:
    static constexpr MergePoint initialPoint{20, -4};
    static constexpr int PLAYER_LEVEL = 4;
    static constexpr int HIGHEST_BUILDING_LEVEL = 3;

    int totalSteps() const override { return 1; }
    Task<> performStepAction(int step) override;
};

}
