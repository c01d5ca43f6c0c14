#pragma once

#include "engine/core/per_run.h"
#include "tutorials/framework/tutorial_base.h"
#include "tutorials/framework/tutorial_progress.h"

namespace quarrytide {

// A tutorial that watches the game until its conditions hold, and is finished once. The subclass provides:
//
//     static Own<TutorialProgress> tutorialId();
//     static bool watch(Ref<ISubjectContext>, std::function<void()> onChange); // False when there is nothing to watch.
//     static bool checkConditions();
template <class Subclass, class Base = TutorialBase>
class WatchingTutorial : public Base {
public:
    static bool canSetTrigger() { return !triggerHelper->isTriggerSet() && timesCompleted() < TIMES_TILL_COMPLETION; }

    static void createTutorialTrigger()
    {
        if (triggerHelper->isTriggerSet()) return;
        *triggerHelper = TutorialBase::initiateTrigger();
        if (Subclass::watch(triggerHelper->triggerContext, &triggerFired))
            triggerFired();
        else
            triggerHelper->clear();
    }

    WatchingTutorial()
        : Base(Subclass::tutorialId())
    {
    }

protected:
    static constexpr int TIMES_TILL_COMPLETION = 1;

    static int timesCompleted() { return Subclass::tutorialId()->finishedTimes(); }

    void onStart() override { this->secureTriggerClear(*triggerHelper); }

private:
    static void triggerFired()
    {
        if (timesCompleted() > 0 || !Subclass::checkConditions()) return;
        TutorialBase::onTriggerFired(*triggerHelper);
        make<Subclass>()->runTutorial();
    }

    static inline PerRun<TriggersHelper> triggerHelper;
};

}
