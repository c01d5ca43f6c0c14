#pragma once

#include "runtime/subjects/subject_context.h"

namespace quarrytide {

// The trigger of a tutorial that waits for an event of the game. Copies are handles on the same trigger.
//
//     PerRun<TriggersHelper> triggerHelper;
//
//     *triggerHelper = initiateTrigger();
//     workers.onNotEnoughWorkers().subscribe(triggerHelper->triggerContext, [] {
//         make<Tutorial_Workers>()->runTutorial();
//         onTriggerFired(*triggerHelper);
//     });
class TriggersHelper {
public:
    Own<ISubjectContext> triggerContext = make<ManualSubjectContext>(); // The trigger's subscriptions live in it.

    bool isTriggerSet() const { return *isSet; } // True while it is armed, and from its firing until it is cleared.

    void clear() const
    {
        *isSet = false;
        triggerContext->unsubscribeAll();
    }

    void setUntilContextEnds() const
    {
        *isSet = true;
        triggerContext->registerSubscription([flag = isSet] { *flag = false; });
    }

private:
    Own<bool> isSet = make<bool>(false);
};

}
