/*
 * Runs a one-step tutorial that switches on the discoveries button, points an arrow at it and
 * waits for a tap. onStart() fetches the scene that the step then works on. The step shows the
 * arrow, takes over the button's click and suspends until the tap has opened the discoveries
 * route. Leaving the step ends the tutorial, since totalSteps() is 1.
 */
#include "tutorials/features/tutorial_discovery.h"

#include "board/game/merge_game_runner.h"
#include "board/rules/controllers_extensions.h"
#include "popups/discoveries/discoveries_quantity_auto_update.h"
#include "popups/discoveries/discoveries_route.h"
#include "services/analytics/first_session_event.h"
#include "services/analytics/in_game_event_info.h"
#include "shell/widgets/gg_button.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_common.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/widgets/tutorial_arrow.h"
#include "world/composition/choose_level_scene.h"

namespace quarrytide {

Own<TutorialProgress> Tutorial_Discovery::tutorialId()
{
    return TutorialManager::Instance().TutorialDiscoveries;
}

Subject<>& Tutorial_Discovery::onDiscoveryTutorialCompleted()
{
    return tutorialId()->onFinished;
}

bool Tutorial_Discovery::checkConditions()
{
    const auto runner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    return runner && !ControllersExtensions::isLockedZone(*runner, FogZone4ID);
}

void Tutorial_Discovery::onStart()
{
    scene = as<ChooseLevelScene>(GameScene::activeScene());
}

void Tutorial_Discovery::onTutorialFinished()
{
    FirstSession::logFirstSessionStep(FirstSessionEvent::close_discoveries_tutorial);
}

Task<> Tutorial_Discovery::secureDiscoveriesClick()
{
    // The cast in onStart() gives null when the active scene is of another type. skip() ends the
    // run as completed, so the player isn't left in a step without a button.
    if (!scene) {
        logException("Scene was null. Skipping tutorial " + tutorialProgress->tutorialId);
        co_return skip();
    }
    showArrow();
    scene->activateDiscoveriesButton(true);
    scene->discoveriesQuantityAutoUpdate->checkDiscoveriesAvailability();
    // After the tap, moveToNextStep() goes from step 0 to 1. That equals totalSteps(), so onEnd()
    // runs and then onTutorialFinished() logs the event.
    co_await inStep(takeOverButton());
    moveToNextStep();
}

// The arrow comes from above, because other buttons stand on both sides. It gives way to blocking tutorials.
void Tutorial_Discovery::showArrow()
{
    const auto arrow =
        common().appendUIArrowToTarget(stepContext(), scene->discoveriesButton()->object(), {0, 75, 0}, 0, 145);
    TutorialManager::Instance().tutorialActive.subscribe(stepContext(), [arrow](bool isActive) {
        if (arrow) arrow->object()->setActive(!isActive);
    });
}

Task<> Tutorial_Discovery::takeOverButton()
{
    const auto button = scene->discoveriesButton();
    const Completion<> tapped;
    // The old listeners have to go first, or the tap would run the button's usual action as well
    // as the one below.
    button->signalOnClick = {};
    button->signalOnClick.AddListener(stepContext(), [this, tapped] {
        openedRoute = DiscoveriesRoute::startRoute({RefererCategory::DiscoveriesTutorial, {}}, DiscoveriesTabs::Hero,
            mergeMap().gameRunner(), make<InGameEventInfo>(), {});
        tapped.set();
    });
    mergeMap().undoAtEnd(stepContext(), [scene = scene] { scene->activateDiscoveriesButton(false); });
    // A step that ends without a tap completes the wait too. inStep() then finds the step over and
    // unwinds the coroutine, which would otherwise stay suspended.
    stepContext()->registerSubscription([tapped] { tapped.set(); });
    return tapped.task();
}

}
