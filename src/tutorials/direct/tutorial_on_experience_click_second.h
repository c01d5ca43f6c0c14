/*
 * Plays the two inherited experience messages under a separate progress record, which
 * startTutorial hands to a new instance before running it; the steps themselves are unchanged.
 */
#pragma once

#include "tutorials/direct/experience_tutorial.h"
#include "tutorials/framework/tutorial_manager.h"

namespace quarrytide {

// Answers each tap on the second island's experience counter.
class Tutorial_OnExperienceClickSecond final : public ExperienceTutorial {
public:
    static Own<TutorialProgress> tutorialId() { return TutorialManager::Instance().TutorialOnExperienceClickSecond; }
    static void startTutorial() { make<Tutorial_OnExperienceClickSecond>(tutorialId())->runTutorial(); }

    using ExperienceTutorial::ExperienceTutorial;
};

}
