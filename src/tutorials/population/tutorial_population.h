#pragma once

#include "tutorials/framework/message_tutorial.h"

namespace quarrytide {

// Explains the population with one message over the dimmed screen: when the third zone has opened, and again at each
// tap on the counter.
class Tutorial_Population : public MessageTutorial {
public:
    static Own<TutorialProgress> tutorialId();
    static bool canStartTutorial() { return isDue(*tutorialId()) && checkConditions(); }
    static void startTutorial() { make<Tutorial_Population>(tutorialId())->runTutorial(); }

    using MessageTutorial::MessageTutorial; // The second island has the same lesson under an id of its own.

private:
    enum class PopulationMessages { OnPopulationClick = 0 };

    static constexpr auto FogZone3ID = "Fog-Zone-3";

    static bool checkConditions();

    int totalSteps() const override { return 1; }
    Task<> performStepAction(int step) override;
};

}
