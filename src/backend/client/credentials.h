#pragma once

#include "backend/records/api_messages.h"
#include "engine/core/task.h"

namespace quarrytide {

// What proves to the backend who plays.
struct Credentials {
    // The social network's credential, if there is one, followed by the device's.
    static Task<AuthenticationInformation> getAuthData(std::optional<SocialAuthData> socialData);
    static Task<SocialAuthData> getDeviceInfo(); // The device's credential.
};

}
