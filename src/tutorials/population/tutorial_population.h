#pragma once

#include "tutorials/framework/tutorial_base.h"

namespace quarrytide {

// Explains the population with one message over the dimmed screen: when the third zone has opened, and again at each
// tap on the counter.
class Tutorial_Population : public TutorialBase {
public:
    static Own<TutorialProgress> tutorialId();
    static bool canStartTutorial() { return isDue(*tutorialId()) && checkConditions(); }
    static void startTutorial() { make<Tutorial_Population>(tutorialId())->runTutorial(); }

    using TutorialBase::TutorialBase; // The second island has the same lesson under an id of its own.

private:
    enum class PopulationMessages { OnPopulationClick = 0 };

    static constexpr auto FogZone3ID = "Fog-Zone-3";

    static bool checkConditions();

    void onStart() override;
    int totalSteps() const override { return 1; }
    Task<> performStepAction(int step) override;
};

}
