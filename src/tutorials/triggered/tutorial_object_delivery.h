#pragma once

#include "engine/core/per_run.h"
#include "tutorials/framework/tutorial_base.h"

namespace quarrytide {

// Teaches the player to tap the first parcel. Its message can be dismissed, because a full board takes no items.
class Tutorial_ObjectDelivery final : public TutorialBase {
public:
    static Own<TutorialProgress> tutorialId();
    static bool canSetTrigger() { return !triggerHelper->isTriggerSet() && isDue(*tutorialId()); }
    static void createTutorialTrigger();

    Tutorial_ObjectDelivery();

private:
    enum class ObjectDeliverySteps { ClickToCollect = 0 };

    static PerRun<TriggersHelper> triggerHelper;
    static void triggerFired();

    void onStart() override;
    int totalSteps() const override { return 1; }
    Task<> performStepAction(int) override { return secureObjectDeliveryClick(); }
    void onTutorialFinished() override;

    Task<> secureObjectDeliveryClick();
    Task<> focusWithoutCollecting(Vector3 isoPoint);
};

}
