/*
 * Adapts the network's kit to SocialAuthenticate. Each public operation passes a private coroutine
 * through orNothing(), which keeps the kit's exceptions from the caller. The kit holds the log-in
 * itself; this class stores nothing but its parameters.
 */
#include "social/network/facebook_authenticate.h"

#include "engine/device/social_network.h"
#include "engine/scene/scene_tree.h"
#include "services/analytics/statistics_providers.h"

namespace quarrytide {

namespace {
// A failure of the network's kit is logged and answered with false or none.
template <class T>
Task<T> orNothing(Task<T> call)
{
    // The call must be awaited inside the try, because its exception comes out at the co_await.
    try {
        co_return co_await call;
    } catch (const std::exception& error) {
        logException(error);
        co_return T();
    }
}
}

Task<bool> FacebookAuthenticate::initSDK()
{
    return orNothing(initSdkInternal());
}

Task<SocialAuthenticate::Credential> FacebookAuthenticate::isLoggedIn()
{
    return orNothing(isLoggedInInternal());
}

Task<SocialAuthenticate::Credential> FacebookAuthenticate::logInAsync()
{
    return orNothing(logInInternal());
}

Task<bool> FacebookAuthenticate::logOutAsync()
{
    return orNothing(logOutInternal());
}

Task<bool> FacebookAuthenticate::initSdkInternal()
{
    // A repeated call skips the initialization but still runs onFbInitDone().
    if (!SocialNetwork::current().isInitialized()) co_await SocialNetwork::current().initialize();
    guarded(&onFbInitDone);
    co_return SocialNetwork::current().isInitialized();
}

void FacebookAuthenticate::onFbInitDone()
{
    Statistics2_Facebook::onSdkReady();
    SocialNetwork& network = SocialNetwork::current();
    // The statistics are told even if the initialization failed; the settings below need a network
    // that is ready.
    if (!network.isInitialized()) return;
    network.activateApplication();
    network.setAutomaticEvents(false);
    network.setAdvertiserIdCollection(true);
}

Task<SocialAuthenticate::Credential> FacebookAuthenticate::isLoggedInInternal()
{
    const auto account = SocialNetwork::current().account();
    if (!account) co_return std::nullopt;
    co_return SocialAuthData::of(SocialAuthData::ID_FACEBOOK, account->userId, account->token);
}

Task<SocialAuthenticate::Credential> FacebookAuthenticate::logInInternal()
{
    co_await SocialNetwork::current().logIn(facebookParams.permissions);
    // The network is asked afterwards what it holds, so a cancelled log-in gives none unless an
    // account was there before.
    co_return co_await isLoggedIn();
}

Task<bool> FacebookAuthenticate::logOutInternal()
{
    SocialNetwork::current().logOut();
    co_return true;
}

}
