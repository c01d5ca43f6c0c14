#pragma once

#include "runtime/app/manager.h"
#include "social/records/social_auth_data.h"

namespace quarrytide {

struct GoogleSignInConfig {
    std::string iosClientId, androidClientId, webClientId;
};

// Signs in with a Google account. The credential carries the id and the token of the cloud service's user.
class GoogleSignInProvider : public Singleton<GoogleSignInProvider> {
public:
    using Credential = std::optional<SocialAuthData>;

    void init(GoogleSignInConfig newConfig); // Only the first call configures the sign-in itself.
    const std::string& getClientId() const { return config.webClientId; }

    Task<Credential> logIn(); // Always answers; none when anything fails.
    Task<Credential> isLoggedIn();
    Task<> logOut();

private:
    static Task<Credential> signIn();
    static Task<Credential> readAuthData(std::string userId);

    GoogleSignInConfig config;
    bool isInitMade = false;
};

}
