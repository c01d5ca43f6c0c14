#pragma once

#include "backend/records/api_messages.h"
#include "data/loading/loading_task_v2.h"
#include "runtime/app/manager.h"

namespace quarrytide {

// Logs in to the backend, sets the managers up and opens a scene: at the start, and again whenever the game has to
// begin anew with a fresh player record.
class ApiAuth : public Singleton<ApiAuth> {
public:
    static const LoadingRequirement loadingRequirement;

    // What the social networks know of the player; it goes along with each log-in and survives them.
    std::optional<SocialAuthData> fbData;
    std::optional<SocialAuthData> appleLogInData;
    bool isSocialLoggedIn() const { return fbData.has_value(); }
    bool isLoggedIn() const { return fbData || appleLogInData; }
    void makeSocialLoggenIn(const SocialAuthData& data) { fbData = data; }
    void makeSocialLoggedOut() { fbData.reset(); }

    static bool isGameLoadingInProcess();
    // For flows that a new log-in may overtake. It ends when the game has its player record, its managers and the time
    // again.
    static Task<> waitWhileTheGameLoads();
    static Own<ILoadingTaskV2> getAuthenticateUsingDataTask(Own<ILoadingTaskV2> finalTask, CallbackVoid callback = {});
    // Drops every service that holds something of the player, and builds them anew behind the loading screen.
    static void reAuthenticateUsingData(Own<ILoadingTaskV2> finalTask, CallbackVoid callback = {});
};

}
