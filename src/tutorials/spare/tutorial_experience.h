#pragma once

#include "tutorials/direct/experience_tutorial.h"
#include "tutorials/framework/watching_tutorial.h"

namespace quarrytide {

// Retired: nothing arms it. It explains the experience when the first of it arrives on the second level.
class Tutorial_Experience final : public WatchingTutorial<Tutorial_Experience, ExperienceTutorial> {
public:
    static Own<TutorialProgress> tutorialId();
    static bool watch(Ref<ISubjectContext> context, std::function<void()> onChange); // It watches the experience.
    static bool checkConditions();

private:
    static constexpr int targetLevel = 2;
    static constexpr int targetExperience = 1;

    static bool checkLevel(int level) { return level >= targetLevel; }

    void onStart() override;
};

}
