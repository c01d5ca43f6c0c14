/*
 * Shows a given player in the avatar's widgets.
 */
#include "popups/spare/friend_full_avatar.h"

#include "economy/avatars/player_avatar_viewer.h"
#include "engine/ui/label.h"
#include "social/records/player_short.h"

namespace quarrytide {

void FriendFullAvatar::setPlayer(const IPlayerShort& player, const std::string& currentLevel) const
{
    avatarViewer->changeAvatar(player.profile);
    levelLabel->text = currentLevel;
    // An update 540,000 ms old keeps the dot, and one exactly 600,000 ms old no longer does.
    onlineSticker->object()->setActive(player.updated > BackendTime::Now() - ONLINE_TIME);
}

}
