/*
 * Fills the profile pop-up and opens the pop-ups that change the name and the avatar. init() must
 * run after the layout has set the buttons, since it uses them unchecked.
 */
#include "social/profile/edit_profile_pop_up.h"

#include "backend/player/api.h"
#include "data/translations/translation.h"
#include "popups/profile/change_player_name_pop_up.h"
#include "popups/profile/player_avatar_pop_up.h"
#include "shell/widgets/candy_button.h"
#include "social/friends/player_short_extensions.h"

namespace quarrytide {

void EditProfilePopUp::createPopUp(Ref<GameScene> parent, CallbackVoid onClose)
{
    openPopUp<EditProfilePopUp>(parent, [onClose](Ref<EditProfilePopUp> popUp) {
        popUp->init();
        if (onClose) popUp->signalOnClose.AddListener(popUp, onClose);
    });
}

void EditProfilePopUp::init()
{
    setTitle(Translation::_("Edit Profile"));
    updatePlayer();
    playerNameButton->signalOnClick.AddListener(this, &EditProfilePopUp::openChangePlayerNamePopUp);
    avatarButton->signalOnClick.AddListener(this, [this] { PlayerAvatarPopUp::createPopUp(parentScene()); });
}

void EditProfilePopUp::updatePlayer()
{
    // The name is read from the current player at each call, so calling this again is enough to
    // show a change.
    if (playerName) playerName->setText(PlayerShortExtensions::getDialogName(*Api::Instance().currentPlayer()));
}

void EditProfilePopUp::openChangePlayerNamePopUp()
{
    // The name pop-up may still call back when this one is gone; the tested Ref turns that into
    // nothing.
    const auto refresh = [self = Ref(this)] {
        if (self) self->updatePlayer();
    };
    forget(ChangePlayerNamePopUp::createPopUp(parentScene(), refresh));
}

}
