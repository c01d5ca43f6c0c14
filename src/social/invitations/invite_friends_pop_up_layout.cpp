/*
 * Builds the look of the invitation pop-up: a builder hero, a single button and a row of pictures.
 */
#include "economy/avatars/player_avatar_viewer.h"
#include "shell/layouts/hero_message.h"
#include "social/invitations/invite_friends_pop_up.h"
#include "world/art/heroes/avatar_art.h"

namespace quarrytide {

void InviteFriendsPopUp::layOut(Ref<SceneObject> root)
{
    HeroMessage message(root, _("Invite friends"), HeroType::Builder);
    message.popUp->continueButton = message.buttons.middle(380, 118).button(_("Invite"));

    const Place friends = message.room.top(230).middle(580, 180);
    // The pictures fill columns 0, 1 and 2 of 3; a further picture needs a higher column count as
    // well.
    for (int column = 0; const auto& picture : {AvatarArt::of(2), AvatarArt::of(4), AvatarArt::connect()})
        PlayerAvatarViewer::addTo(friends.column(column++, 3, 16))->setAvatar(picture);
    message.say("");
}

}
