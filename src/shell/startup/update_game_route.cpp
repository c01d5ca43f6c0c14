/*
 * Shows the update pop-up over the active scene and opens the game's store page only when the
 * player continues.
 */
#include "shell/startup/update_game_route.h"

#include "backend/config/game_config.h"
#include "runtime/routes/call_after.h"
#include "shell/messages/update_game_pop_up.h"

namespace quarrytide {

Task<bool> UpdateGameMiniRoute::run()
{
    const auto answer = co_await UpdateGamePopUp::create(GameScene::activeScene());
    // A lost pop-up leaves the optional empty, which never equals Continue, so the store stays
    // closed and the result is false.
    if (answer == MessageAnswer::Continue) IsPackageInstalled::openStore(GameConfig::PackageId());
    co_return answer.has_value();
}

void UpdateGameMiniRoute::startUpdateRoute(std::function<void()> callback)
{
    forget(callAfter(run(), std::move(callback)));
}

}
