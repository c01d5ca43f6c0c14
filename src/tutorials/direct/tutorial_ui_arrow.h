#pragma once

#include "engine/core/vector.h"
#include "tutorials/framework/tutorial_base.h"

namespace quarrytide {

class SceneObject;

// Points at a button of the HUD from below, for a moment. Each run has a progress of its own, so runs may overlap.
class Tutorial_UIArrow final : public TutorialBase {
public:
    static constexpr double ARROW_LIFETIME_MILLISECONDS = 2000;

    static Own<TutorialProgress> tutorialId();
    static void startTutorial(Ref<SceneObject> uiTarget, Vector3 offset);

    Tutorial_UIArrow(Own<TutorialProgress> progress, Ref<SceneObject> uiTarget, Vector3 offset);

private:
    int totalSteps() const override { return 1; }
    Task<> performStepAction(int) override { return appendArrowToTarget(); }

    Task<> appendArrowToTarget();

    const Ref<SceneObject> uiTarget;
    const Vector3 offset;
};

}
