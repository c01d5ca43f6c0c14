#pragma once

#include "engine/core/per_run.h"
#include "tutorials/framework/tutorial_base.h"

namespace quarrytide {

// A dormant tutorial for the pile of items that wait for a free cell. Parcels have replaced that pile, so its trigger
// is never set, and its one step is empty.
class Tutorial_PendingContent final : public TutorialBase {
public:
    static Own<TutorialProgress> tutorialId();
    static bool canSetTrigger() { return false; }
    static void createTutorialTrigger();

    Tutorial_PendingContent();

private:
    static PerRun<TriggersHelper> triggerHelper;
    static bool checkConditions();
    static void triggerFired();

    int totalSteps() const override { return 1; }
    Task<> performStepAction(int) override { return finishedTask(); }
};

}
