/*
 * Logs in again and again until an attempt settles the matter, and shows the player a pop-up in
 * between. An exception, from the client or while the credentials are gathered, becomes the result
 * Failed, so the loop deals with result values alone.
 */
#include "shell/startup/api_loading.h"

#include "backend/client/api_v2.h"
#include "data/loading/loading_tasks_extensions.h"
#include "data/translations/translation.h"
#include "engine/core/waits.h"
#include "shell/messages/no_internet_pop_up.h"
#include "shell/messages/went_back_pop_up.h"
#include "shell/startup/api_auth.h"
#include "shell/startup/update_game_route.h"

namespace quarrytide {

namespace {
Task<ApiAuthenticateResult> tryToAuthenticate()
{
    try {
        ApiV2::Instance().init(); // The next log-in, already planned, may have dropped the client of this one.
        co_return co_await ApiV2::Instance().authenticate(co_await ApiLoading::getAllAuthData());
    } catch (const std::exception& error) {
        logException(error);
        co_return ApiAuthenticateResult::Failed;
    }
}

// An old game goes no further: the pop-up returns whenever it has closed.
Task<> forceUpdate()
{
    for (;;)
        if (!co_await UpdateGameMiniRoute::run()) co_await nextFrame();
}
}

Task<> ApiLoading::performApiAuth(Own<ILoadingTaskContext> context)
{
    for (;;) {
        const auto result = co_await tryToAuthenticate();
        if (result == ApiAuthenticateResult::Success) co_return;
        if (result == ApiAuthenticateResult::UpdateNeeded) co_await forceUpdate();

        // The pop-ups below have texts to show, so the translations must be there first. Without a
        // context nothing is waited for.
        if (context) co_await LoadingTasksExtensions::waitFor(context, Translation::loadingRequirement);
        if (result == ApiAuthenticateResult::WentBack) {
            co_await WentBackPopUp::create(GameScene::activeScene());
            co_return;
        }
        // After a false answer a frame passes before the next attempt, so the loop can't spin
        // within one frame.
        if (!co_await NoInternetPopUp::createWithCancel(GameScene::activeScene())) co_await nextFrame();
    }
}

Task<AuthenticationInformation> ApiLoading::getAllAuthData()
{
    // Read anew at each attempt: a social log-in made between two attempts counts in the second.
    return getAuthData(ApiAuth::Instance().fbData);
}

}
