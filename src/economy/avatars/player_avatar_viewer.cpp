/*
 * Puts a player's avatar on the web sprite and, if the object has one, on its button, so that both
 * show the same picture.
 */
#include "economy/avatars/player_avatar_viewer.h"

#include "backend/records/player_profile.h"
#include "engine/ui/button.h"
#include "shell/widgets/icon_storages.h"
#include "shell/widgets/web_sprite.h"

namespace quarrytide {

void PlayerAvatarViewer::setAvatar(const Own<Picture>& sprite)
{
    facebookPhoto->setSprite(sprite);
    if (const auto clickable = button()) clickable->setPicture(sprite);
}

void PlayerAvatarViewer::setAvatarImage(int avatarId, const std::string& photo)
{
    setAvatar(GlobalIconStorage::Instance()->getDefaultAvatar(avatarId));
    // The default avatar is set first for each number. Only for 0 or less does the photo's address
    // follow.
    if (avatarId <= 0) facebookPhoto->setSpriteUrl(photo);
}

void PlayerAvatarViewer::setAvatarImage(const PlayerProfile& profile)
{
    setAvatarImage(profile.avatar, profile.photo);
}

Ref<Button> PlayerAvatarViewer::button() const
{
    return object()->component<Button>();
}

}
