/*
 * Connects the buttons of the settings pop-up to what they open, and keeps the player's name and
 * the social look up to date. init() attaches the listeners and fills in both for the first time.
 * The pop-ups that edit the profile get a callback that writes the name again, while the log-in
 * and the log-out run as tasks that choose the look anew when they end.
 */
#include "shell/settings/settings_pop_up.h"

#include "backend/config/game_config.h"
#include "backend/player/api.h"
#include "data/translations/translation.h"
#include "popups/profile/change_player_name_pop_up.h"
#include "popups/profile/language_setting_pop_up.h"
#include "shell/messages/rate_game_pop_up.h"
#include "shell/settings/facebook_layout.h"
#include "shell/startup/api_auth.h"
#include "shell/startup/reset_progress_route.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/state_layout.h"
#include "shop/store/subscriptions_route.h"
#include "social/friends/player_short_extensions.h"
#include "social/invitations/like_mini_route.h"
#include "social/log_in/fb_login_manager.h"
#include "social/log_in/social_login_route.h"
#include "social/profile/edit_profile_pop_up.h"

namespace quarrytide {

namespace {
FacebookLayout socialLook()
{
    // Being logged in comes first, so a connected player keeps the connected look even where
    // isFacebookAllowed() is false.
    if (ApiAuth::Instance().isSocialLoggedIn()) return FacebookLayout::WithFacebookСonnected;
    return FBLoginManager::Instance().isFacebookAllowed() ? FacebookLayout::WithFacebook : FacebookLayout::NoFacebook;
}

void logResult(const std::string& start, bool result)
{
    logInfo(start + (result ? "True" : "False"));
}
}

void SettingsPopUp::createPopUp(Ref<GameScene> parent, Fill<SettingsPopUp> callback)
{
    openPopUp<SettingsPopUp>(parent, initThen(callback));
}

void SettingsPopUp::init()
{
    setTitle(Translation::_("Settings"));
    refreshSocialButton();

    // editProfileButton isn't in this list because the layout connects it when it makes the
    // button. A second listener here would open the profile editor twice.
    supportButton->signalOnClick.AddListener(this, &SettingsPopUp::onSupportButtonClicked);
    resetProgressButton->signalOnClick.AddListener(this, &SettingsPopUp::onResetProgressButtonClicked);
    languageButton->signalOnClick.AddListener(this, &SettingsPopUp::onLanguageButtonClicked);
    rateUsButton->signalOnClick.AddListener(this, &SettingsPopUp::onRateUsButtonClicked);
    socialLogInButton->signalOnClick.AddListener(this, &SettingsPopUp::onSocialLogInButtonClicked);
    socialLogOutButton->signalOnClick.AddListener(this, &SettingsPopUp::onSocialLogOutButtonClicked);
    infoButton->signalOnClick.AddListener(this, &SettingsPopUp::onInfoButtonClicked);
    restorePurchaseButton->signalOnClick.AddListener(this, &SettingsPopUp::onRestorePurchasesClick);
    changeNameButton->signalOnClick.AddListener(this, &SettingsPopUp::onChangeNameClick);

    refreshName();
}

// ---- The profile --------------------------------------------------------------------------------------------------

void SettingsPopUp::refreshName()
{
    // A current player has to exist whenever this runs, init() included.
    nameLabel->setText(PlayerShortExtensions::getDialogName(*Api::Instance().currentPlayer()));
}

CallbackVoid SettingsPopUp::nameRefresher()
{
    // The other pop-up may call back after this one has gone, so the callback tests its reference
    // before using it.
    return [self = Ref(this)] {
        if (self) self->refreshName();
    };
}

void SettingsPopUp::onChangeNameClick()
{
    forget(ChangePlayerNamePopUp::createPopUp(GameScene::activeScene(), nameRefresher()));
}

void SettingsPopUp::onEditButtonClicked()
{
    EditProfilePopUp::createPopUp(GameScene::activeScene(), nameRefresher());
}

// ---- The social log-in --------------------------------------------------------------------------------------------

void SettingsPopUp::refreshSocialButton()
{
    // fbLogOut() calls this after a wait without asking exists() itself, so the test has to stay
    // here.
    if (exists()) facebookMode->setState(socialLook());
}

Task<> SettingsPopUp::fbLogIn()
{
    const bool result = co_await SocialLoginRoute::logIn(LogInProvider::Any);
    // The pop-up may have been closed during the log-in. Then the look stays as it is and the
    // result isn't logged.
    if (!exists()) co_return;
    // The look is read from ApiAuth and not from the result, so after a failed attempt the button
    // still matches the actual state.
    refreshSocialButton();
    logResult("Log in result=", result);
}

Task<> SettingsPopUp::fbLogOut()
{
    const bool result = co_await SocialLoginRoute::logOut();
    refreshSocialButton();
    logResult("Log out result=", result);
}

// ---- The other buttons --------------------------------------------------------------------------------------------

void SettingsPopUp::onSupportButtonClicked()
{
    LikeMiniRoute::openGameGroup();
}

void SettingsPopUp::onResetProgressButtonClicked()
{
    ResetProgressRoute::startResetProgressRoute(GameScene::activeScene(), {}, false);
}

void SettingsPopUp::onLanguageButtonClicked()
{
    LanguageSettingPopUp::createPopUp(GameScene::activeScene());
}

void SettingsPopUp::onRateUsButtonClicked()
{
    // The mark is set by the tap itself, as nothing here learns whether the player left a rating.
    RateGamePopUp::markRated();
    IsPackageInstalled::openStore(GameConfig::PackageId(), IsPackageInstalled::OpenMode::StoreListing);
}

void SettingsPopUp::onRestorePurchasesClick()
{
    forget(SubscriptionsRoute::restorePurchases());
}

void SettingsPopUp::onInfoButtonClicked()
{
    // The route answers this signal by opening another pop-up and hiding this one. Without the
    // test, a second tap during the closing would open that pop-up twice.
    if (!hideStarted()) signalInfoButtonClick.Invoke();
}

}
