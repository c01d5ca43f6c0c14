/*
 * Runs the inherited two-message lesson under a progress record of its own, and adds one thing to
 * it: a first-session analytics step logged from the finishing hook.
 */
#pragma once

#include "services/analytics/first_session_event.h"
#include "tutorials/direct/experience_tutorial.h"
#include "tutorials/framework/tutorial_manager.h"

namespace quarrytide {

// Answers each tap on the main island's experience counter.
class Tutorial_OnExperienceClick final : public ExperienceTutorial {
public:
    static Own<TutorialProgress> tutorialId() { return TutorialManager::Instance().TutorialOnExperienceClick; }
    static void startTutorial() { make<Tutorial_OnExperienceClick>(tutorialId())->runTutorial(); }

    using ExperienceTutorial::ExperienceTutorial;

private:
    // The messages and their order stay with the base class; this override changes nothing the
    // player sees.
    void onTutorialFinished() override
    {
        FirstSession::logFirstSessionStep(FirstSessionEvent::close_experience_tutorial);
    }
};

}
