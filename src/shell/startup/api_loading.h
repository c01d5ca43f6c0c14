#pragma once

#include "backend/client/credentials.h"
#include "data/loading/loading_task_v2.h"

namespace quarrytide {

// The loading step that logs in.
struct ApiLoading : Credentials {
    // Tries again and again, telling the player what is wrong, and ends only with a success.
    static Task<> performApiAuth(Own<ILoadingTaskContext> context);

    static Task<AuthenticationInformation> getAllAuthData(); // The credentials of this run's log-ins.
};

}
