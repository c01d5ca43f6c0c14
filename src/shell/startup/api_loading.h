#pragma once

#include "backend/records/api_messages.h"
#include "data/loading/loading_task_v2.h"
#include "engine/core/task.h"

namespace quarrytide {

// The loading step that logs in.
struct ApiLoading {
    // Tries again and again, telling the player what is wrong, and ends only with a success.
    static Task<> performApiAuth(Own<ILoadingTaskContext> context);

    static Task<AuthenticationInformation> getAllAuthData();
    // The social network's credential, if there is one, followed by the device's.
    static Task<AuthenticationInformation> getAuthData(std::optional<SocialAuthData> socialData);
    static Task<SocialAuthData> getDeviceInfo(); // The device's credential.
};

}
