#pragma once

#include "backend/records/api_messages.h"
#include "engine/core/task.h"

namespace quarrytide {

// What the game logs in with.
struct Credentials {
    static Task<SocialAuthData> ofDevice();
    // The social network's credential, if there is one, followed by the device's.
    static Task<AuthenticationInformation> with(std::optional<SocialAuthData> socialData);
};

}
