/*
 * Assembles the loading that connects to the backend, logs the player in and loads the managers,
 * and starts it anew when the player has to be authenticated again. The first step of the list
 * sets gameLoadingInProcess and the last one clears it, which lets waitWhileTheGameLoads() follow
 * the run. A new run first takes down what belongs to the old managers: pop-ups, subscriptions and
 * the managers themselves.
 */
#include "shell/startup/api_auth.h"

#include "backend/client/api_v2.h"
#include "backend/player/api.h"
#include "backend/player/merge_api.h"
#include "data/time/backend_time_manager.h"
#include "engine/core/waits.h"
#include "shell/startup/api_loading.h"
#include "shell/startup/initial_game_loader.h"
#include "shell/startup/load_game.h"
#include "shell/startup/loading_modules.h"
#include "shell/startup/loading_scene.h"
#include "shell/startup/manager_loading.h"
#include "shop/payments/payments_manager.h"
#include "social/log_in/social_ensure_profiles_merged_route.h"

namespace quarrytide {

namespace {
// It becomes true when the list starts to run, not when the loading is planned.
PerRun<bool> gameLoadingInProcess;

void initApi()
{
    auto& api = ApiV2::Instance();
    api.init();
    // Both subscriptions belong to the managers' context. reAuthenticateUsingData() clears that
    // context, and this task subscribes again in the new run, so they don't pile up with each
    // login.
    api.logInNeeded.subscribe(&MergeApi::ManagersContext(), [] { LoadGame::updateBackendTime(true); });
    BackendTimeManager::Instance()->isBackendTimeUpdateRequired.subscribe(
        &MergeApi::ManagersContext(), &LoadGame::updateBackendTime);
}
}

const LoadingRequirement ApiAuth::loadingRequirement{"BackendLoading"};
bool ApiAuth::isGameLoadingInProcess()
{
    return *gameLoadingInProcess;
}

// The player record goes at once, while the loading begins some frames later.
Task<> ApiAuth::waitWhileTheGameLoads()
{
    // The missing player holds the wait before the flag is set, and the flag holds it during the
    // loading. The backend's time has to be valid as well. All three are checked again each frame.
    while (!Api::Instance().currentPlayer() || isGameLoadingInProcess() || !BackendTime::isTimeValid())
        co_await nextFrame();
}

// The caller's task comes after the managers' loading, and the callback, which may be empty, comes
// after that task.
Own<ILoadingTaskV2> ApiAuth::getAuthenticateUsingDataTask(Own<ILoadingTaskV2> finalTask, CallbackVoid callback)
{
    const auto connection = make<LoadingTaskListV2>("ApiAuth.ServerConnectionTasks");
    connection->addTask(LoadingTaskV2::create("InitApi", &initApi), 1);
    connection->addTask(SocialEnsureProfilesMergedRoute::getSocialEnsureProfileMergedLoadingTask(), 10);
    connection->addTask(LoadingTaskV2::create("PerformApiAuth", &ApiLoading::performApiAuth), 50);
    // Reported after the login step, so whoever waits for this requirement finds the login done.
    connection->addTask(LoadingTaskV2::finish(loadingRequirement), 1);

    const auto list = make<LoadingTaskListV2>("ApiAuth");
    list->addTask(LoadingTaskV2::create("start", [] { *gameLoadingInProcess = true; }), 1);
    list->addTask(
        LoadingTaskV2::create("ApiAuth.MainLoadingTask", {connection, ResourcesLoading::getResourcesLoadingTask()}),
        20);
    // The heavy tasks of the first loading have to be over before the managers are loaded.
    list->addTask(LoadingTaskV2::waitFor(InitialGameLoader::heavyTasks()), 1);
    list->addTask(ManagerLoading::getLoadingTask(), 10);
    list->addTask(
        LoadingTaskV2::forkTask(LoadingTaskV2::create("waitForStore", &PaymentsManager::waitForStoreIsReady)), 10);
    list->addTask(std::move(finalTask), 60);
    list->addTask(LoadingTaskV2::create("finishLoading",
                      [callback = std::move(callback)] {
                          *gameLoadingInProcess = false;
                          // The flag is already cleared, so the callback sees a loading that has
                          // ended.
                          if (callback) callback();
                          LoadGame::checkTime();
                      }),
        0);
    return list;
}

void ApiAuth::reAuthenticateUsingData(Own<ILoadingTaskV2> finalTask, CallbackVoid callback)
{
    // A loading that is under way builds its world from the managers, so they stay until it has ended.
    if (LoadingScene::IsInteractiveLoadingActive())
        return LoadingScene::whenNoneRuns([=] { reAuthenticateUsingData(finalTask, callback); });

    // The scene shows until the loading screen has covered it, but its pop-ups can't go on without the managers.
    if (const auto scene = GameScene::activeScene()) scene->destroyPopUps();
    // The subscriptions go before the managers, so that no signal reaches a listener whose manager
    // has been dropped.
    MergeApi::ManagersContext().unsubscribeAll();
    ManagerLoading::dropManagers();
    // Building the list already asks ManagerLoading for its task, so it is done after the old
    // managers are gone.
    const auto logIn = getAuthenticateUsingDataTask(std::move(finalTask), std::move(callback));
    // The one-time tasks are marked as finished instead of being run again, so nothing that
    // depends on them is held up.
    LoadingScene::planLoadingTaskForNowOrLater("ApiAuth::reAuthenticateUsingData", LoadingScene::Style::Loading,
        LoadingTaskV2::create("OneTimeTasks",
            {LoadingTaskV2::finish(InitialGameLoader::oneTimeTasks()), AnalyticsLoading::getReloadingTask(), logIn}));
}

}
