/*
 * Keeps the book's HUD button in step with the tutorial and the player's data. The tutorial's
 * status decides the lock, and the lock decides both whether a waiting reward may show and whether
 * a click opens the book or just shows a toast.
 */
#include "popups/discoveries/discoveries_quantity_auto_update.h"

#include "backend/player/merge_api.h"
#include "board/game/merge_game_runner.h"
#include "data/translations/translation.h"
#include "popups/discoveries/discoveries_manager.h"
#include "popups/discoveries/discoveries_route.h"
#include "shell/scenes/game_scene.h"
#include "tutorials/features/tutorial_discovery.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/widgets/lockable_content.h"
#include "world/feedback/animated_icon.h"

namespace quarrytide {

void DiscoveriesQuantityAutoUpdate::onGameStart(Ref<MergeGameRunner> runner)
{
    UIButtonAutoUpdate::onGameStart(runner);
    refreshStatus();
    Tutorial_Discovery::onDiscoveryTutorialCompleted().subscribe(context, [this] { refreshStatus(); });
    // Each player update checks the rewards again, since collecting or finding an item may change
    // the answer.
    MergeApi::Instance().playerUpdate.subscribe(
        context, [this](const Own<MergePlayer>&) { checkDiscoveriesAvailability(); });
}

// A running tutorial unlocks the button as well as a finished one, so the player can press it
// during the tutorial.
void DiscoveriesQuantityAutoUpdate::refreshStatus()
{
    const TutorialProgress& tutorial = *TutorialManager::Instance().TutorialDiscoveries;
    if (tutorial.isFinished() || tutorial.currentStatus == TutorialCurrentStatus::Running)
        lockableContent->unlockContent();
    else
        lockableContent->lockContent();
}

void DiscoveriesQuantityAutoUpdate::checkDiscoveriesAvailability()
{
    // A locked button stays quiet even if a reward waits.
    const bool isRewardWaiting = !lockableContent->isLocked && DiscoveriesManager::Instance().hasAnyItemToCollect();
    animatedIcon->callForAttention(isRewardWaiting ? AnimatedIconState::Ready : AnimatedIconState::None);
}

void DiscoveriesQuantityAutoUpdate::onClick(Ref<MergeGameRunner> runner, Ref<GameScene> scene)
{
    if (lockableContent->isLocked)
        scene->showToast(Translation::_("Keep playing to unlock!"));
    else
        onOpenedContentClick(runner, scene);
}

void DiscoveriesQuantityAutoUpdate::onOpenedContentClick(Ref<MergeGameRunner> runner, Ref<GameScene> scene)
{
    // The route is planned under a name, so repeated clicks don't queue the book twice. The tab is
    // picked when the route starts, not at the click.
    scene->planRouteIfNotScheduled("Discoveries_onOpenedContentClick", context, [runner] {
        return DiscoveriesRoute::startRouteAsync({RefererCategory::ChooseLevelScene, {}},
            DiscoveriesManager::Instance().getFirstActiveTab(), runner, make<InGameEventInfo>(), {});
    });
}

}
