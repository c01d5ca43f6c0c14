/*
 * Declares the log-in at the network that SocialNetwork wraps, as public overrides over private
 * coroutines.
 */
#pragma once

#include "social/network/facebook_params.h"
#include "social/network/social_authenticate.h"

namespace quarrytide {

class FacebookAuthenticate final : public SocialAuthenticate {
public:
    explicit FacebookAuthenticate(FacebookParams params)
        : facebookParams(std::move(params))
    {
    }
    Task<bool> initSDK() override;
    Task<Credential> isLoggedIn() override;
    Task<Credential> logInAsync() override; // However it goes, the answer is the log-in that the network then holds.
    Task<bool> logOutAsync() override;

private:
    // These may throw, so outside callers go through the public methods, which catch.
    Task<bool> initSdkInternal();
    Task<Credential> isLoggedInInternal();
    Task<Credential> logInInternal();
    Task<bool> logOutInternal();
    static void onFbInitDone();

    // Only the permissions are used here, by logInInternal().
    FacebookParams facebookParams;
};

}
