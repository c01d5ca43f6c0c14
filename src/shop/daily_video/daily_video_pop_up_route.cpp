/*
 * Opens the overview of the daily videos with the player's count, icons and table as they are at
 * the tap, and passes the callback on to run afterwards.
 */
#include "shop/daily_video/daily_video_pop_up_route.h"

#include "board/game/merge_game_runner.h"
#include "runtime/routes/call_after.h"
#include "shop/daily_video/daily_video_manager.h"
#include "shop/daily_video/daily_video_pop_up.h"

namespace quarrytide {

void DailyVideoPopUpRoute::startRoute(
    Ref<GameScene> scene, const MergeGameRunner& gameRunner, std::function<void()> callback)
{
    // The title stays a key here, because init translates it.
    const DailyVideoPopUp::Params params{DailyVideoManager::Instance().getCurrentVideoIndex(), _("Daily Bonus"),
        gameRunner.worldIconStorage, gameRunner.currentTableId()};
    forget(callAfter(DailyVideoPopUp::createPopUp(scene, params), std::move(callback)));
}

}
