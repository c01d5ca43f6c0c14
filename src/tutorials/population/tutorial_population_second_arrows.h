#pragma once

#include "tutorials/population/guided_collection.h"

namespace quarrytide {

// Has the player collect the next two cocktails, which bring the second island its inhabitants.
class Tutorial_PopulationSecondArrows final : public GuidedCollection {
public:
    static Own<TutorialProgress> tutorialId();
    static bool canStartTutorial() { return isDue(*tutorialId()) && populationItemOnMap(); }
    static void startTutorial() { make<Tutorial_PopulationSecondArrows>()->runTutorial(); }

    Tutorial_PopulationSecondArrows();

private:
    static bool populationItemOnMap() { return isGroupOnMap(COCKTAIL_GROUP); }

    int totalSteps() const override { return 2; }
    Task<> performStepAction(int) override { return collectCocktail(); }
    Task<> collectCocktail();
};

}
