/*
 * Keeps the credential of an Apple sign-in in memory and in the secured store. logIn gets a
 * temporary token from the device, processToken trades it for a permanent one, and isLoggedIn
 * answers from memory after reading the store at most once. init must come before logIn, because
 * the exchange is done by the object it hands over.
 */
#include "social/log_in/apple_log_in.h"

#include "backend/client/api_v2.h"
#include "data/storage/secured_key_value.h"
#include "engine/device/account_sign_in.h"
#include <fmt/format.h>

namespace quarrytide {

namespace {
// The credential is a copy, so dropping its token for the log leaves the caller's one whole.
std::string withoutToken(AppleLogIn::Credential credential)
{
    if (!credential) return {};
    credential->token.reset();
    return credential->toJSON().ToString();
}
}

Task<AppleLogIn::Credential> AppleLogIn::isLoggedIn()
{
    // The flag goes up with the first call, so the store is read once even if it holds nothing
    // usable.
    if (!std::exchange(dataLoaded, true)) {
        const auto stored = SecuredKeyValue::read<SocialAuthData>(STORAGE_KEY);
        // A stored record without a user id counts as no log-in.
        if (stored && !stored->userId.value_or("").empty()) latestData = *stored;
    }
    co_return latestData;
}

Task<AppleLogIn::Credential> AppleLogIn::logIn()
{
    if (!AppleSignIn::current().isSupported()) {
        logError("[AppleLogin] not supported");
        co_return std::nullopt;
    }
    if (!tokenExchange) {
        logError("[AppleLogin] init is not called");
        co_return std::nullopt;
    }
    const auto [user, errorCode, errorDescription] = co_await AppleSignIn::current().signIn();
    if (user)
        co_return co_await processToken(SocialAuthData::of(SocialAuthData::ID_APPLE_LOGIN, user->userId, user->token));
    // An attempt that ends without a user and without an error code is left out of the error log.
    if (!errorCode.empty()) logError(fmt::format("[Apple login error] {0} {1}", errorCode, errorDescription));
    co_return std::nullopt;
}

// A failed exchange leaves an earlier credential in the store, for the next run.
Task<AppleLogIn::Credential> AppleLogIn::processToken(SocialAuthData temporaryToken)
{
    Credential permanent;
    try {
        permanent = co_await tokenExchange->exchangeAppleLogInTemporaryToken(temporaryToken);
    } catch (const std::exception& error) {
        logException(error);
    }
    if (permanent) SecuredKeyValue::writeAsyncLater(STORAGE_KEY, *permanent);
    // After a failed exchange this is none, so the current run counts as logged out.
    latestData = permanent;
    // Keeps isLoggedIn from reading the store later and putting an older credential over this
    // result.
    dataLoaded = true;
    logInfo(fmt::format(
        "Exchange tokens temporary={0} permanent={1}", withoutToken(temporaryToken), withoutToken(permanent)));
    co_return permanent;
}

Task<> AppleLogIn::logOut()
{
    latestData.reset();
    // Memory is now the truth; with the flag down, isLoggedIn would go to the store again.
    dataLoaded = true;
    SecuredKeyValue::deleteKey(STORAGE_KEY);
    return finishedTask();
}

}
