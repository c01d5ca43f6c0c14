/*
 * Turns a Google sign-in into a credential. logIn first waits for the cloud service's check, then
 * signIn gets the Google account and hands its token to the cloud service, and readAuthData asks
 * that service for a token of its user. isLoggedIn takes the user who is already there and goes
 * straight to readAuthData. A step that yields nothing ends the path with none.
 */
#include "social/spare/google_sign_in_provider.h"

#include "engine/core/log.h"
#include "engine/device/account_sign_in.h"
#include "social/spare/firebase_init.h"

namespace quarrytide {

void GoogleSignInProvider::init(GoogleSignInConfig newConfig)
{
    config = std::move(newConfig);
    // Later calls still replace config, and with it what getClientId returns.
    if (!std::exchange(isInitMade, true)) GoogleSignIn::current().configure(config.webClientId);
}

Task<GoogleSignInProvider::Credential> GoogleSignInProvider::logIn()
{
    try {
        // Awaited inside the try, so an exception from any step of signIn ends in none.
        if (co_await FirebaseInit::initFirebase()) co_return co_await signIn();
    } catch (const std::exception& error) {
        logException(error);
    }
    co_return std::nullopt;
}

// Who the user is never reaches the log.
Task<GoogleSignInProvider::Credential> GoogleSignInProvider::signIn()
{
    const auto account = co_await GoogleSignIn::current().signIn();
    if (!account) {
        logInfo("[Google] google log in failed");
        co_return std::nullopt;
    }
    logInfo("[Google] Google Result received");
    const auto user = co_await CloudAuthentication::current().signIn(account->token);
    if (!user) {
        logInfo("[Google] firebase log in failed");
        co_return std::nullopt;
    }
    co_return co_await readAuthData(user->userId);
}

Task<GoogleSignInProvider::Credential> GoogleSignInProvider::readAuthData(std::string userId)
{
    logInfo("[Google] Firebase Result received");
    const std::string token = co_await CloudAuthentication::current().token();
    // The user's id alone isn't enough: without a token there is no credential.
    if (token.empty()) co_return std::nullopt;
    co_return SocialAuthData::of(SocialAuthData::ID_GOOGLE, userId, token);
}

Task<GoogleSignInProvider::Credential> GoogleSignInProvider::isLoggedIn()
{
    if (!co_await FirebaseInit::initFirebase()) co_return std::nullopt;
    const auto user = CloudAuthentication::current().currentUser();
    if (!user) co_return std::nullopt;
    co_return co_await readAuthData(user->userId);
}

Task<> GoogleSignInProvider::logOut()
{
    if (co_await FirebaseInit::initFirebase()) CloudAuthentication::current().signOut();
}

}
