/*
 * Shows one arrow at a given UI object, waits, and ends. Each start builds a new progress and a
 * new instance, so runs share no state.
 */
#include "tutorials/direct/tutorial_ui_arrow.h"

#include "engine/core/waits.h"
#include "engine/scene/scene_object.h"
#include "tutorials/framework/tutorial_common.h"
#include "tutorials/framework/tutorial_progress.h"

namespace quarrytide {

Own<TutorialProgress> Tutorial_UIArrow::tutorialId()
{
    return make<TutorialProgress>("UIArrow", /* isBlockingTutorial */ false);
}

void Tutorial_UIArrow::startTutorial(Ref<SceneObject> uiTarget, Vector3 offset)
{
    make<Tutorial_UIArrow>(tutorialId(), uiTarget, offset)->runTutorial();
}

Tutorial_UIArrow::Tutorial_UIArrow(Own<TutorialProgress> progress, Ref<SceneObject> uiTarget, Vector3 offset)
    : TutorialBase(std::move(progress))
    , uiTarget(uiTarget)
    , offset(offset)
{
}

Task<> Tutorial_UIArrow::appendArrowToTarget()
{
    common().appendUIArrowToTarget(stepContext(), uiTarget, offset, 180, 145);
    // The step has no input to wait for: after 2000 ms of realDelay it moves on by itself.
    co_await inStep(realDelay(ARROW_LIFETIME_MILLISECONDS));
    moveToNextStep();
}

}
