/*
 * Reuses the steps of the inherited population lesson as they are, and differs in the progress
 * record that startTutorial gives to the new instance.
 */
#pragma once

#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/population/tutorial_population.h"

namespace quarrytide {

// Answers each tap on the second island's population counter.
class Tutorial_PopulationSecond final : public Tutorial_Population {
public:
    static Own<TutorialProgress> tutorialId() { return TutorialManager::Instance().TutorialPopulationSecond; }
    static void startTutorial() { make<Tutorial_PopulationSecond>(tutorialId())->runTutorial(); }

    using Tutorial_Population::Tutorial_Population;
};

}
