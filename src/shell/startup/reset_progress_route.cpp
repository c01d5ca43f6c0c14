/*
 * Resets the player's progress in a fixed order: confirmation, backend, local data, reload. A
 * refusal at either of the first two steps ends the route with false before anything local has
 * been reset.
 */
#include "shell/startup/reset_progress_route.h"

#include "backend/client/api_v2.h"
#include "backend/player/merge_api.h"
#include "runtime/routes/call_after.h"
#include "shell/messages/reset_progress_confirmation_pop_up.h"
#include "shell/scenes/busy_sign.h"
#include "shell/startup/load_game.h"
#include "world/composition/choose_level_scene.h"

namespace quarrytide {

Task<bool> ResetProgressRoute::run(Ref<GameScene> scene, bool force)
{
    // With force no pop-up is made; otherwise anything but Yes, a missing answer included, ends
    // the route.
    if (!force && co_await ResetProgressConfirmationPopUp::create(scene) != MessageAnswer::Yes) co_return false;
    {
        // The inner block ends the sign's life before the reload begins.
        const BusySign busy(scene);
        if (!co_await ApiV2::Instance().resetProgress()) co_return false;
    }
    MergeApi::resetProgress(); // Nothing of the old progress may follow.
    LoadGame::reloadGame(ChooseLevelScene::getOpenSceneTaskStatic()); // The new player has no other island yet.
    co_return true;
}

void ResetProgressRoute::startResetProgressRoute(Ref<GameScene> scene, std::function<void()> callback, bool force)
{
    forget(callAfter<bool, std::function<void(bool)>>(run(scene, force), [callback](bool wasReset) {
        if (!wasReset && callback) callback();
    }));
}

}
