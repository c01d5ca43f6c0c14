#include "shell/startup/manager_loading.h"

#include "backend/player/api.h"
#include "economy/rewards/pricelist_manager.h"
#include "services/ads/trellis_loading.h"
#include "services/analytics/analytics_manager.h"
#include "shell/startup/load_game.h"
#include "shell/startup/loading_modules.h"
#include "shell/startup/trellis_game_api.h"
#include "shop/monetization/interstitial_config_builder.h"
#include "shop/monetization/remote_ab_test_runner.h"

namespace quarrytide {

namespace {
PerRun<bool> wereManagersLoaded;

// Makes the manager now, and sets it up when its turn comes.
template <class T>
Own<ILoadingTaskV2> manager(const std::string& id)
{
    T::Instance();
    return LoadingTaskV2::create(id, [] { return T::Instance().init(); });
}

Own<ILoadingTaskV2> trellisLoading()
{
    return TrellisLoading::getLoadingTask(make<TrellisGameApi>());
}

Own<ILoadingTaskV2> rewardedVideos()
{
    RewardedVideoBasicConfig config;
    config.maxLoadTime = 10;
    config.manualInit = true;
    config.preloadPolicy = VideoAdPreloadPolicy::AlwaysPreloadAsync;
    config.analytics = &AnalyticsManager::Instance();
    return TrellisLoading::getRewardedVideoLoadingTask(make<TrellisGameApi>(), config);
}

Own<ILoadingTaskV2> interstitials()
{
    return TrellisLoading::getInterstitialVideoLoadingTask(
        make<TrellisGameApi>(), InterstitialConfigBuilder::getConfig());
}
}

Own<ILoadingTaskV2> ManagerLoading::getLoadingTask()
{
    const bool isFirst = !*wereManagersLoaded;
    std::vector<Own<ILoadingTaskV2>> steps;
    if (isFirst)
        steps.push_back(LoadingTaskV2::create("ManagerLoading.onlyOnceEarly",
            {
                manager<PricelistManager>("PriceListManager"),
                trellisLoading(),
            }));
    steps.push_back(LoadingTaskV2::create("ManagerLoading.trellisEarlyLoading", {trellisLoading(), rewardedVideos()}));
    steps.push_back(eachTimeManagerInit());
    steps.push_back(
        LoadingTaskV2::create("ManagerLoading.trellisLateLoading", {LoadingTaskV2::createDelayed(&interstitials)}));
    if (isFirst)
        steps.push_back(
            LoadingTaskV2::create("ManagerLoading.onlyOnceLate", {PushNotificationLoading::getLoadingTask()}));
    steps.push_back(LoadingTaskV2::create("markManagersAsLoaded", &markManagersAsLoaded));
    return LoadingTaskV2::create("ManagerLoading", steps);
}

// Each manager has one line, below all that it uses.
Own<ILoadingTaskV2> ManagerLoading::eachTimeManagerInit()
{
    return LoadingTaskV2::create("ManagerLoading.EachTimeManagerInit",
        {
            manager<MergeApi>("LocalApi"),
            LoadingTaskV2::create("AbTests", &initAbTests),
            AnalyticsLoading::getAfterManagersLoadedTask(),
        });
}

Task<> ManagerLoading::initAbTests()
{
    return RemoteConfigManager::Instance().initAbTests(std::make_shared<RemoteAbTestRunner>());
}

void ManagerLoading::markManagersAsLoaded()
{
    *wereManagersLoaded = true;
    LoadGame::markGameAsReady();
}

}
