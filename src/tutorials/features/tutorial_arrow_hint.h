#pragma once

#include "tutorials/framework/watching_tutorial.h"

namespace quarrytide {

// Points at the free flying bonuses until the player has tapped one. It restricts nothing.
class Tutorial_ArrowHint final : public WatchingTutorial<Tutorial_ArrowHint> {
public:
    static Own<TutorialProgress> tutorialId();
    static bool watch(Ref<ISubjectContext> context, std::function<void()> onChange); // It watches the moves.
    static bool checkConditions();

private:
    int totalSteps() const override { return 1; }
    Task<> performStepAction(int step) override;

    Task<> waitForMoveAndMoveToNext(MoveType awaitForMove);
};

}
