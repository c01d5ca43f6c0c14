/*
 * Marks the player's avatar among the buttons and keeps the choice in selected until the pop-up
 * closes, when it goes out as a pending action. A tap on an avatar selects it, raises
 * signalOnAvatarClick and starts hiding. A tap on the photo without a social log-in starts one
 * instead, and afterwards refreshes the photo if the pop-up still exists.
 */
#include "popups/profile/player_avatar_pop_up.h"

#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "data/translations/translation.h"
#include "shell/settings/facebook_layout.h"
#include "shell/settings/one_avatar_button.h"
#include "shell/startup/api_auth.h"
#include "shell/widgets/icon_storages.h"
#include "shell/widgets/state_layout.h"
#include "shell/widgets/web_sprite.h"
#include "social/log_in/fb_login_manager.h"
#include "social/log_in/social_login_route.h"
#include "social/records/social_actions.h"

namespace quarrytide {

void PlayerAvatarPopUp::createPopUp(Ref<GameScene> parent)
{
    openPopUp<PlayerAvatarPopUp>(parent, [](Ref<PlayerAvatarPopUp> popUp) { popUp->init(); });
}

void PlayerAvatarPopUp::start()
{
    setTitle(Translation::_("Avatars"));
}

void PlayerAvatarPopUp::init()
{
    // A button's place in allButtons becomes its avatar number. While selected is still -1, this
    // loop hides each mark, and setSelectedAvatar below then shows the right one.
    for (int id = 0; const auto& button : allButtons) {
        button->setAvatarId(id);
        if (id++ != selected) button->hideChechMark();
        button->signalOnButtonClick.AddListener(this, &PlayerAvatarPopUp::onClick);
    }
    updateFacebookPhotoMode();
    setSelectedAvatar(Api::Instance().currentPlayer()->profile.avatar);
    signalOnClose.AddListener(this, &PlayerAvatarPopUp::sendAction);
}

// ---- Choosing -----------------------------------------------------------------------------------------------------

Ref<OneAvatarButton> PlayerAvatarPopUp::buttonOf(int id) const
{
    // Guards the index, since selected may be -1 or a number from the profile that has no button.
    // With nine buttons, 8 is the last valid number and 9 gives none.
    return id >= 0 && id < std::ssize(allButtons) ? allButtons[static_cast<size_t>(id)] : nullptr;
}

void PlayerAvatarPopUp::setSelectedAvatar(int id)
{
    if (id == selected) return;
    if (const auto before = buttonOf(selected)) before->hideChechMark();
    // The number is kept even if it has no button: no mark shows then, and closing sends the same
    // number back.
    selected = id;
    if (const auto now = buttonOf(selected)) now->showChechMark();
}

void PlayerAvatarPopUp::onClick(int id)
{
    if (hideStarted()) return;
    // Only the photo, avatar 0, needs a social log-in. The log-in itself doesn't select the photo,
    // so the player has to tap it again.
    if (id != 0 || ApiAuth::Instance().isSocialLoggedIn())
        onNormalAvatarClick(id);
    else
        forget(startSocialLogIn());
}

void PlayerAvatarPopUp::onNormalAvatarClick(int id)
{
    setSelectedAvatar(id);
    signalOnAvatarClick.Invoke();
    hideInitiated();
}

void PlayerAvatarPopUp::sendAction()
{
    // This runs on closing, not on the tap, so the current number is sent even when the player has
    // picked nothing new.
    ApiPendingActions::addAction(make<ChangeAvatarAction>(selected), PendingActionMode::SaveAndNotifyImmediately);
}

// ---- The photo ----------------------------------------------------------------------------------------------------

Task<> PlayerAvatarPopUp::startSocialLogIn()
{
    if (!FBLoginManager::Instance().isFacebookAllowed()) co_return;
    co_await SocialLoginRoute::logIn(LogInProvider::Any);
    // After a choice between two profiles the game reloads, and has no player for a while.
    if (exists() && Api::Instance().currentPlayer()) updateFacebookPhotoMode();
}

void PlayerAvatarPopUp::updateFacebookPhotoMode()
{
    // Assumes that the photo is on offer, and the last branch takes that back when there is
    // neither a social log-in nor permission for Facebook.
    facebookLayout->setState(FacebookLayout::WithFacebook);
    if (ApiAuth::Instance().isSocialLoggedIn()) {
        // The default avatar goes in first, so there is a picture before the one from the
        // profile's address arrives.
        facebookPhoto->setSprite(GlobalIconStorage::Instance()->getDefaultAvatar(0));
        facebookPhoto->putInCache = true;
        facebookPhoto->setSpriteUrl(Api::Instance().currentPlayer()->profile.photo);
    } else if (FBLoginManager::Instance().isFacebookAllowed()) {
        facebookPhoto->setSprite(avatarConnectToFacebook);
    } else {
        facebookPhoto->object()->setActive(false);
        facebookLayout->setState(FacebookLayout::NoFacebook);
    }
}

}
