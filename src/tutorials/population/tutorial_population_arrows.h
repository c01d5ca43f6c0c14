#pragma once

#include "tutorials/population/guided_collection.h"

namespace quarrytide {

// Has a player at level 5 collect the largest vehicle on the main island, whose inhabitants open the next zone.
class Tutorial_PopulationArrows final : public GuidedCollection {
public:
    static Own<TutorialProgress> tutorialId();
    static bool canStartTutorial() { return isDue(*tutorialId()) && populationItemOnMap(); }
    static void startTutorial() { make<Tutorial_PopulationArrows>()->runTutorial(); }

    Tutorial_PopulationArrows();

private:
    static constexpr auto FogZone5ID = "Fog-Zone-5", GROUP = "population-buildings";
    static constexpr int LEVEL = 5;

    static bool populationItemOnMap();

    void onStart() override;
    int totalSteps() const override { return 1; }
    Task<> performStepAction(int) override { return collectPopulation(); }
    Task<> collectPopulation();
};

}
