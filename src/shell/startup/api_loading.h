#pragma once

#include "backend/client/credentials.h"
#include "data/loading/loading_task_v2.h"

namespace quarrytide {

// The loading step that logs in.
struct ApiLoading {
    // Tries again and again, telling the player what is wrong, and ends only with a success.
    static Task<> performApiAuth(Own<ILoadingTaskContext> context);

    static Task<AuthenticationInformation> getAllAuthData();
    static Task<AuthenticationInformation> getAuthData(std::optional<SocialAuthData> socialData)
    {
        return Credentials::with(std::move(socialData));
    }
    static Task<SocialAuthData> getDeviceInfo() { return Credentials::ofDevice(); }
};

}
