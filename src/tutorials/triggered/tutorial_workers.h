/*
 * Declares a tutorial of three steps: performStepAction gets a step's number and returns a task,
 * so a step can take its time, while the static functions deal with the trigger and need no
 * instance.
 */
#pragma once

#include "tutorials/triggered/triggered_tutorial.h"

namespace quarrytide {

// Introduces the workers' button when no worker is free, and gives one away for an hour.
class Tutorial_Workers final : public TriggeredTutorial {
public:
    static Own<TutorialProgress> tutorialId();
    static bool canSetTrigger();
    static void createTutorialTrigger();

    Tutorial_Workers();

private:
    enum class WorkersTutorialMessages { None = 0, WorkersInfo = 1 };

    // By TutorialArrow's angles, where 0 points down and 90 to the right, 180 points up and -90 to
    // the left, back at the target.
    static constexpr ArrowPose BELOW_PLUS{{0, -50}, 180, 145};
    static constexpr ArrowPose RIGHT_OF_HIRE_BUTTON{{150, 0}, -90, 145};

    static PerRun<TriggersHelper> triggerHelper;
    static bool hasBuiltFactory(const MergeGameRunner& gameRunner);
    static bool areAllWorkersBusy();

    void onStart() override;
    // Must agree with the steps that performStepAction handles.
    int totalSteps() const override { return 3; }
    Task<> performStepAction(int step) override;
    void onTutorialFinished() override;

    Task<> secureWorkersClick();
    void explainWorkers();
    Task<> receiveFreeWorker();
};

}
