#pragma once

#include "tutorials/features/building_tutorial.h"

namespace quarrytide {

// Retired: nothing starts it. The player taps the finished bakery and reads what it is for.
class Tutorial_Factory final : public BuildingTutorial {
public:
    static Own<TutorialProgress> tutorialId();
    static const MergeItem* targetFactory();
    // Once this tutorial is finished, the question also retires the one about the bakery's building site.
    static bool canStartTutorial(MergeGameRunner& gameRunner);
    static void startTutorial() { make<Tutorial_Factory>(tutorialId())->runTutorial(); }

    using BuildingTutorial::BuildingTutorial;

private:
    enum class BakeryFactoryMessages { None = 0, BakeryFactoryInfo = 1 };

    int totalSteps() const override { return 2; }
    Task<> performStepAction(int step) override;
};

}
