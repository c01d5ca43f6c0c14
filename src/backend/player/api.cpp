/*
 * Publishes the player record, first as the subject's value and then through the signal, both when
 * a new one arrives and when the present one has changed in place.
 */
#include "backend/player/api.h"

#include "backend/player/merge_api.h"
#include "engine/device/analytics.h"

namespace quarrytide {

void Api::relogin()
{
    if (const auto old = *current()) old->playerUpdate = {};
    removeInstance();
}

void Api::setPlayerFromBackend(const Own<Player>& player)
{
    if (!player) return;
    // Must run before setValue(): only the first record of this holder finds currentPlayer()
    // empty.
    if (!currentPlayer()) Analytics::current().setCrashReportValue("PlayerId", player->fullId);
    player->isMe = true;
    playerUpdate.setValue(player);
    signalPlayerUpdated.Invoke(player);
}

void Api::notifyPlayerUpdated()
{
    const Own<Player> player = currentPlayer();
    if (!player) return;
    playerUpdate.setValue(player);
    signalPlayerUpdated.Invoke(player);
    // Only this path hands the merge part on; setPlayerFromBackend() doesn't touch MergeApi.
    MergeApi::Instance().updatePlayer(player->mergeData);
}

}
