#pragma once

#include "tutorials/triggered/travel_tutorial.h"

namespace quarrytide {

// Reminds a player without energy that the second world still has some, at most once in a visit of the main world. It
// only shows arrows, and leaves the player free.
class Tutorial_NewWorldRemember final : public TravelTutorial {
public:
    static Own<TutorialProgress> tutorialId();
    static bool canSetTrigger();
    static void createTutorialTrigger() { listenForLackOfEnergy(*triggerHelper, &triggerFired); }

    Tutorial_NewWorldRemember();

private:
    static constexpr int ENERGY_WORTH_A_TRIP = 15;

    static PerRun<TriggersHelper> triggerHelper;
    static bool checkConditions();
    static void triggerFired();

    int totalSteps() const override { return 1; }
    Task<> performStepAction(int) override { return secureSelectorClick(); }

    Task<> secureSelectorClick();
};

}
