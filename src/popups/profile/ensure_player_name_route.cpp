/*
 * Counts the name as set when the dialog name differs from the default one, and otherwise opens
 * the name pop-up on the active scene and waits for it.
 */
#include "popups/profile/ensure_player_name_route.h"

#include "backend/player/api.h"
#include "popups/profile/change_player_name_pop_up.h"
#include "social/friends/player_short_extensions.h"

namespace quarrytide {

bool EnsurePlayerNameRoute::isNameSet()
{
    const Player& player = *Api::Instance().currentPlayer();
    return PlayerShortExtensions::getDialogName(player) != PlayerShortExtensions::getDefaultName(player);
}

Task<> EnsurePlayerNameRoute::startRoute()
{
    if (!isNameSet()) co_await ChangePlayerNamePopUp::createPopUp(GameScene::activeScene());
}

}
