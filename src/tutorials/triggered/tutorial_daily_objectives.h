/*
 * Declares a tutorial with a static half that arms a trigger on the player's level, and an
 * instance half that runs two steps once it fires. Ask canSetTrigger before createTutorialTrigger,
 * which doesn't repeat the check.
 */
#pragma once

#include "tutorials/triggered/triggered_tutorial.h"

namespace quarrytide {

// Introduces the daily objectives, starts their first day, and ends with a tap on their button.
class Tutorial_DailyObjectives final : public TriggeredTutorial {
public:
    // A minimum, not an exact match.
    static constexpr int TARGET_LEVEL_FOR_TUTORIAL = 6;

    static Own<TutorialProgress> tutorialId();
    static bool canSetTrigger();
    static void createTutorialTrigger();

    Tutorial_DailyObjectives();

private:
    enum class DailyObjectivesTutorialInfos { ShowPopUp = 0, ShowButton = 1 };

    // Static, because the trigger is armed before there is an instance to hold it.
    static PerRun<TriggersHelper> triggerHelper;
    static void triggerFired(int newLevel);

    void onStart() override;
    int totalSteps() const override { return 2; }
    Task<> performStepAction(int step) override { return step == 0 ? showInfoMessage() : showButtonTutorial(); }

    Task<> showInfoMessage();
    Task<> showButtonTutorial();
};

}
