#pragma once

#include "tutorials/triggered/travel_tutorial.h"

namespace quarrytide {

// Takes the player to the second world for the first time, once the free energy is used up.
class Tutorial_NewWorld final : public TravelTutorial {
public:
    static Own<TutorialProgress> tutorialId();
    static bool canSetTrigger();
    static void createTutorialTrigger() { listenForLackOfEnergy(*triggerHelper, &triggerFired); }
    static void newWorldClicked(); // A player who travels there alone needs no tutorial.

    Tutorial_NewWorld();

private:
    enum class NewWorldTutorialInfos { None = 0, ClickWorldSelector = 1 };

    static PerRun<TriggersHelper> triggerHelper;
    static bool isRunning();
    static void triggerFired();

    void onStart() override;
    int totalSteps() const override { return 2; }
    Task<> performStepAction(int step) override { return step == 0 ? secureSelectorClick() : finishedTask(); }

    Task<> secureSelectorClick();
};

}
