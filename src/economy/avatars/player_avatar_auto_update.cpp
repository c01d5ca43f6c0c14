/*
 * Passes the current player to the viewer on the same object, once at the start and then on each
 * update signal while enabled.
 */
#include "economy/avatars/player_avatar_auto_update.h"

#include "backend/player/api.h"
#include "economy/avatars/player_avatar_viewer.h"
#include "engine/scene/scene_object.h"
#include "shell/widgets/web_sprite.h"

namespace quarrytide {

void PlayerAvatarAutoUpdate::created()
{
    avatar = object()->component<PlayerAvatarViewer>();
    avatar->facebookPhoto->putInCache = true;
}

void PlayerAvatarAutoUpdate::start()
{
    updateAvatar(Api::Instance().currentPlayer());
}

void PlayerAvatarAutoUpdate::enabled()
{
    playerUpdates = Api::Instance().signalPlayerUpdated;
    playerUpdates.AddListener(this, &PlayerAvatarAutoUpdate::updateAvatar);
}

void PlayerAvatarAutoUpdate::updateAvatar(Own<Player> player)
{
    // The last number starts at -1, so a first player with avatar 0 still gets a picture. A
    // changed photo under the same number is ignored.
    if (!player || player->profile.avatar == lastAvatar) return;
    lastAvatar = player->profile.avatar;
    avatar->setAvatarImage(player->profile);
}

}
