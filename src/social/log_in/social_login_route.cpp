/*
 * Carries a log-in from the choice of a provider to a settled profile. logIn() asks for a provider
 * if none is given, signs in there, stores the credential in ApiAuth and hands it to
 * SocialEnsureProfilesMergedRoute. A merge that doesn't settle the account leads to logOut().
 * miniRoute() makes the same offer by itself, guarded by a stored time.
 */
#include "social/log_in/social_login_route.h"

#include "data/storage/key_value_reader.h"
#include "shell/scenes/busy_sign.h"
#include "shell/startup/api_auth.h"
#include "shell/startup/load_game.h"
#include "social/log_in/apple_log_in.h"
#include "social/log_in/fb_login_manager.h"
#include "social/log_in/social_ensure_profiles_merged_route.h"
#include "social/log_in/social_log_in_pop_up.h"
#include "social/network/social_authenticate.h"

namespace quarrytide {

namespace {
// Holds the time at which miniRoute() last made its offer; while it is unset, the offer is still
// open.
KeyValueReaderBackendTime lastCloudSave()
{
    return KeyValueReaderBackendTime("social-login-route.last");
}

Task<LogInProvider> pickAProvider()
{
    const auto answer = co_await SocialLogInPopUp::createPopUp(GameScene::activeScene());
    co_return answer.value_or(LogInProvider::Any);
}

Task<SocialAuthenticate::Credential> signInAt(LogInProvider provider)
{
    // The sign lives until the coroutine ends, so it also covers the wait for a loading game.
    const BusySign busy(GameScene::activeScene());
    const auto signIn =
        provider == LogInProvider::Apple ? AppleLogIn::Instance().logIn() : SocialAuthenticate::Instance().logInAsync();
    const auto credential = co_await signIn;
    co_await ApiAuth::waitWhileTheGameLoads(); // A player who stays long at the provider comes back to a new log-in.
    co_return credential;
}

Task<bool> mergeProfile(SocialAuthData newData)
{
    // The account settled earlier is forgotten first, so that isProfileMerged() below speaks about
    // this log-in and not about an older one.
    SocialEnsureProfilesMergedRoute::onLogIn();
    const auto result = co_await SocialEnsureProfilesMergedRoute::startRoute(newData);
    if (result.isReloginRequired) LoadGame::reloadGame();
    if (result.success) co_return true;

    // A new log-in takes this flow's pop-ups away and asks again. An account that was settled there stays.
    co_await ApiAuth::waitWhileTheGameLoads();
    if (SocialEnsureProfilesMergedRoute::isProfileMerged(newData)) co_return true;
    co_await SocialLoginRoute::logOut();
    co_return false;
}

Task<bool> finishWithFacebook()
{
    // A social log-in that is already held counts as success, without a new sign-in or merge. The
    // Apple path has no such shortcut.
    if (ApiAuth::Instance().isSocialLoggedIn()) co_return true;
    const auto credential = co_await signInAt(LogInProvider::Facebook);
    if (!credential) co_return false;
    ApiAuth::Instance().makeSocialLoggenIn(*credential);
    co_return co_await mergeProfile(*credential);
}

Task<bool> finishWithApple()
{
    const auto credential = co_await signInAt(LogInProvider::Apple);
    if (!credential) co_return false;
    ApiAuth::Instance().appleLogInData = credential;
    co_return co_await mergeProfile(*credential);
}

Task<bool> finishWithProvider(LogInProvider chosenProvider)
{
    if (chosenProvider == LogInProvider::Facebook) return finishWithFacebook();
    if (chosenProvider == LogInProvider::Apple) return finishWithApple();
    // Any arrives here when the player has skipped the pop-up, and ends the log-in as false.
    return finishedTask(false);
}
}

Task<bool> SocialLoginRoute::logIn(LogInProvider provider)
{
    if (!FBLoginManager::Instance().isFacebookAllowed()) co_return false;
    if (provider == LogInProvider::Any) provider = co_await pickAProvider();
    co_return co_await finishWithProvider(provider);
}

Task<bool> SocialLoginRoute::logOut()
{
    if (!FBLoginManager::Instance().isFacebookAllowed()) co_return false;
    const BusySign busy(GameScene::activeScene());
    const bool isLoggedOut = co_await SocialAuthenticate::Instance().logOutAsync();
    co_await AppleLogIn::Instance().logOut();
    ApiAuth::Instance().appleLogInData.reset();
    // If the network's log-out fails, ApiAuth's social log-in and the settled account stay, though
    // the Apple data is cleared by now.
    if (!isLoggedOut) co_return false;
    ApiAuth::Instance().makeSocialLoggedOut();
    SocialEnsureProfilesMergedRoute::onLogOut();
    co_return true;
}

bool SocialLoginRoute::shouldShowRoute()
{
    return !ApiAuth::Instance().isLoggedIn() && FBLoginManager::Instance().isFacebookAllowed()
        && !lastCloudSave().value().isTimeSet();
}

Task<> SocialLoginRoute::miniRoute()
{
    if (!shouldShowRoute()) co_return;
    // The time is stored before the player is asked, so skipping the pop-up or quitting during it
    // also uses up the offer.
    lastCloudSave().setValue(BackendTime::Now());
    co_await logIn(LogInProvider::Any);
}

}
