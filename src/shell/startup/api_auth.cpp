#include "shell/startup/api_auth.h"

#include "backend/client/api_user_id.h"
#include "backend/client/api_v2.h"
#include "backend/config/game_config.h"
#include "backend/player/api.h"
#include "data/loading/loading_tasks_extensions.h"
#include "data/time/backend_time_manager.h"
#include "data/translations/translation.h"
#include "economy/rewards/pricelist_manager.h"
#include "services/analytics/analytics_manager.h"
#include "shell/startup/initial_game_loader.h"
#include "shell/startup/load_game.h"
#include "shell/startup/loading_modules.h"
#include "shell/startup/loading_scene.h"
#include "shell/startup/manager_loading.h"
#include "shell/startup/update_game_route.h"

namespace quarrytide {

namespace {
PerRun<bool> gameLoadingInProcess;

void initApi()
{
    ApiV2::Instance().init();
    BackendTimeManager::Instance()->isBackendTimeUpdateRequired.subscribe(
        &MergeApi::ManagersContext(), &LoadGame::updateBackendTime);
}
}

const LoadingRequirement ApiAuth::loadingRequirement{"BackendLoading"};
bool ApiAuth::isGameLoadingInProcess()
{
    return *gameLoadingInProcess;
}

Own<ILoadingTaskV2> ApiAuth::getAuthenticateUsingDataTask(Own<ILoadingTaskV2> finalTask, CallbackVoid callback)
{
    const auto connection = make<LoadingTaskListV2>("ApiAuth.ServerConnectionTasks");
    connection->addTask(LoadingTaskV2::create("InitApi", &initApi), 1);
    connection->addTask(LoadingTaskV2::create("PerformApiAuth", &ApiLoading::performApiAuth), 50);
    connection->addTask(LoadingTaskV2::finish(loadingRequirement), 1);

    const auto list = make<LoadingTaskListV2>("ApiAuth");
    list->addTask(LoadingTaskV2::create("start", [] { *gameLoadingInProcess = true; }), 1);
    list->addTask(
        LoadingTaskV2::create("ApiAuth.MainLoadingTask", {connection, ResourcesLoading::getResourcesLoadingTask()}),
        20);
    list->addTask(LoadingTaskV2::waitFor(InitialGameLoader::heavyTasks()), 1);
    list->addTask(ManagerLoading::getLoadingTask(), 10);
    list->addTask(std::move(finalTask), 60);
    list->addTask(LoadingTaskV2::create("finishLoading",
                      [callback = std::move(callback)] {
                          *gameLoadingInProcess = false;
                          if (callback) callback();
                          LoadGame::checkTime();
                      }),
        0);
    return list;
}

void ApiAuth::reAuthenticateUsingData(Own<ILoadingTaskV2> finalTask, CallbackVoid callback)
{
    MergeApi::ManagersContext().unsubscribeAll();
    dropServices();
    const auto logIn = getAuthenticateUsingDataTask(std::move(finalTask), std::move(callback));
    LoadingScene::planLoadingTaskForNowOrLater("ApiAuth::reAuthenticateUsingData", LoadingScene::Style::Loading,
        LoadingTaskV2::create("OneTimeTasks",
            {LoadingTaskV2::finish(InitialGameLoader::oneTimeTasks()), AnalyticsLoading::getReloadingTask(), logIn}));
}

// Each service is built anew at its next use, from the new player record.
void ApiAuth::dropServices()
{
    static constexpr void (*services[])() = {
        &Api::relogin,
        &ApiV2::relogin,
        &AnalyticsManager::relogin,
        &PricelistManager::relogin,
        &NewAnalyticsManager::relogin,
    };
    for (const auto relogin : services) relogin();
}

// ---- The attempts -------------------------------------------------------------------------------------------------

Task<> ApiLoading::performApiAuth(Own<ILoadingTaskContext> context)
{
    const auto attempts = make<ApiLoading>();
    attempts->lastLoadingContext = context;
    forget(attempts->tryToAuthenticate());
    co_await attempts->done;
}

Task<> ApiLoading::tryToAuthenticate()
{
    ApiAuthenticateResult result = ApiAuthenticateResult::Failed;
    try {
        ApiV2::Instance().init(); // the next log-in, already planned, may have dropped the client of this one
        result = co_await ApiV2::Instance().authenticate(co_await getAllAuthData());
    } catch (const std::exception& error) {
        logException(error); // counts as a failure: the player may try again
    }
    switch (result) {
    case ApiAuthenticateResult::Success:
        lastLoadingContext = nullptr;
        done.set();
        break;
    case ApiAuthenticateResult::UpdateNeeded:
        forceUpdate();
        break;
    case ApiAuthenticateResult::Failed:
        co_await askToTryAgain();
        break;
    }
}

void ApiLoading::forceUpdate()
{
    UpdateGameMiniRoute::startUpdateRoute([self = ownOf(*this)] { self->forceUpdate(); });
}

Task<> ApiLoading::askToTryAgain()
{
    if (lastLoadingContext) // the pop-up's texts come with it
        co_await LoadingTasksExtensions::waitFor(lastLoadingContext, Translation::loadingRequirement);
    NoInternetPopUp::createWithCancel(
        GameScene::activeScene(), [self = ownOf(*this)] { forget(self->tryToAuthenticate()); });
}

Task<AuthenticationInformation> ApiLoading::getAllAuthData()
{
    return getAuthData(ApiAuth::Instance().fbData);
}

Task<AuthenticationInformation> ApiLoading::getAuthData(std::optional<SocialAuthData> socialData)
{
    std::vector<SocialAuthData> providers;
    if (socialData) providers.push_back(*std::move(socialData));
    providers.push_back(co_await getDeviceInfo());
    co_return ApiV2::createAuthenticationInformation(std::move(providers));
}

Task<SocialAuthData> ApiLoading::getDeviceInfo()
{
    const auto nativeUserId = co_await NativeUserIdProvider::getProvider()->getNativeUserId();
    SocialAuthData device;
    device.providerId = SocialAuthData::DEVICE;
    device.userId = nativeUserId ? *nativeUserId : ApiUserId::getUserDeviceId();
    device.token = GameConfig::deviceToken(*device.userId);
    co_return device;
}

}
