#pragma once

#include "tutorials/framework/message_tutorial.h"

namespace quarrytide {

// Two messages over the dimmed screen: what levels are good for, and where experience comes from.
class ExperienceTutorial : public MessageTutorial {
public:
    using MessageTutorial::MessageTutorial;

private:
    enum class ExperienceMessages { LevelForAreas = 0, ExperienceSources = 1 };

    int totalSteps() const final { return 2; }
    Task<> performStepAction(int step) final
    {
        showNextMessage(step == 0 ? ExperienceMessages::LevelForAreas : ExperienceMessages::ExperienceSources);
        co_return;
    }
};

}
