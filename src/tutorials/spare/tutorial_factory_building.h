#pragma once

#include "tutorials/features/building_tutorial.h"

namespace quarrytide {

// Retired: nothing starts it. It shows the bakery's building site with two messages.
class Tutorial_FactoryBuilding final : public BuildingTutorial {
public:
    static Own<TutorialProgress> tutorialId();
    static bool canStartTutorial(MergeGameRunner& gameRunner);
    static void startTutorial() { make<Tutorial_FactoryBuilding>(tutorialId())->runTutorial(); }

    using BuildingTutorial::BuildingTutorial;

private:
    enum class FactoryPlatformMessages { CheckoutPlatform = 0, BuildingInfo = 1 };

    int totalSteps() const override { return 2; }
    Task<> performStepAction(int step) override;
};

}
