#pragma once

#include "runtime/app/manager.h"
#include "social/records/social_auth_data.h"

namespace quarrytide {

class IAppleTokenExchange;

// Signs in with an Apple account, trades its short-lived token for a lasting one of the backend, and keeps that one in
// the secured store, so that later runs are signed in without asking.
class AppleLogIn : public Singleton<AppleLogIn> {
public:
    static constexpr auto STORAGE_KEY = "apple-id.credentials";
    using Credential = std::optional<SocialAuthData>;

    void init(Own<IAppleTokenExchange> newTokenExchange) { tokenExchange = std::move(newTokenExchange); }
    Task<Credential> isLoggedIn();
    Task<Credential> logIn(); // Always answers; none when anything fails.
    Task<> logOut();

private:
    Task<Credential> processToken(SocialAuthData temporaryToken);

    Credential latestData;
    bool dataLoaded = false;
    Own<IAppleTokenExchange> tokenExchange;
};

}
