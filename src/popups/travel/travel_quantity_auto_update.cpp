/*
 * Locks and unlocks the travel button and answers its taps. Each game start decides anew: in the
 * second world the button is open at once, and elsewhere it waits for the orders tutorial.
 */
#include "popups/travel/travel_quantity_auto_update.h"

#include "board/game/merge_game_runner.h"
#include "board/tables/table_ids.h"
#include "data/translations/translation.h"
#include "shell/routes/travel_route.h"
#include "shell/scenes/game_scene.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/widgets/lockable_content.h"

namespace quarrytide {

void TravelQuantityAutoUpdate::onGameStart(Ref<MergeGameRunner> runner)
{
    // Without this the player could be stuck in the second world. It returns before the
    // subscription, which only the main world needs.
    if (runner->currentTableId() == SECOND_TABLE_ID) return lockableContent->unlockContent();
    lockableContent->lockContent();
    TutorialManager::Instance().TutorialOrders->onFinished.subscribe(context, [this] { refreshStatusMainWorld(); });
    // The tutorial may have finished long ago, and then onFinished won't tell; so the state is
    // also checked right away.
    refreshStatusMainWorld();
}

void TravelQuantityAutoUpdate::refreshStatusMainWorld()
{
    // The check of isLocked keeps a repeated call from unlocking twice.
    if (TutorialManager::Instance().TutorialOrders->isFinished() && lockableContent->isLocked)
        lockableContent->unlockContent();
}

void TravelQuantityAutoUpdate::onClick(Ref<MergeGameRunner> runner, Ref<GameScene> scene)
{
    if (lockableContent->isLocked) return scene->showToast(Translation::_("Keep playing to unlock!"));
    scene->planRouteIfNotScheduled(
        "Travel_onOpenedContentClick", context, [runner] { return TravelRoute::startRouteAsync(runner, {}); });
}

}
