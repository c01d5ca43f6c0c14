/*
 * Starts a lesson on experience from the main world's controller, which is looked up afresh on
 * each call. The watcher reports changes, the condition check compares the current values, and the
 * start brings the experience counter forward and dims the screen.
 */
#include "tutorials/spare/tutorial_experience.h"

#include "board/controllers/i_experience_controller.h"
#include "board/game/merge_game_runner.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_common.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/widgets/block_gui.h"
#include "world/composition/choose_level_scene.h"
#include "world/feedback/consumable_prize_destination.h"

namespace quarrytide {

namespace {
Own<IExperienceController> experienceOfMainWorld()
{
    // The cast gives null in another kind of scene, and the manager may not be set yet. Callers
    // then get no controller.
    const auto scene = as<ChooseLevelScene>(GameScene::activeScene());
    return scene && scene->manager ? scene->manager->getController<IExperienceController>() : nullptr;
}
}

Own<TutorialProgress> Tutorial_Experience::tutorialId()
{
    return TutorialManager::Instance().TutorialExperience;
}

bool Tutorial_Experience::watch(Ref<ISubjectContext> context, std::function<void()> onChange)
{
    const auto controller = experienceOfMainWorld();
    if (controller) controller->experience().subscribe(context, std::move(onChange), /* skipInitial */ true);
    return controller != nullptr;
}

bool Tutorial_Experience::checkConditions()
{
    const auto controller = experienceOfMainWorld();
    // Both limits must hold: level 2 with 0 experience is refused, and so is level 1 with 5.
    return controller && controller->experience().value() >= targetExperience
        && checkLevel(controller->currentLevel().value());
}

void Tutorial_Experience::onStart()
{
    WatchingTutorial::onStart();
    const auto counter = mergeMap().scene->experiencePrizeDestination->destination();
    // The counter is exempted from the hold on the scene and moved to the top before the dimming.
    holdScene()->ignoreLayer(counter);
    common().moveWidgetToTop(context(), counter);
    dimScreen(context());
}

}
