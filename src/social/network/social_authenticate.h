#pragma once

#include "social/network/social_part.h"
#include "social/records/social_auth_data.h"

namespace quarrytide {

// Logging in to a social network. No operation throws.
class SocialAuthenticate : public SocialPart<SocialAuthenticate> {
public:
    using Credential = std::optional<SocialAuthData>; // None when nobody is logged in.

    virtual Task<bool> initSDK() { return finishedTask(false); }
    virtual Task<Credential> isLoggedIn() { return finishedTask(Credential()); }
    virtual Task<Credential> logInAsync() { return finishedTask(Credential()); }
    virtual Task<bool> logOutAsync() { return finishedTask(false); }
};

}
