/*
 * Builds the list of loading steps that sets the managers up after a log-in, and drops managers
 * before the next one, both from the table given to use(). That table has to be there first, since
 * an empty one yields no managers. wasManagersLoaded decides whether the once-only steps join the
 * list; dropManagers leaves it set, so a new log-in skips them.
 */
#include "shell/startup/manager_loading.h"

#include "services/ads/trellis_loading.h"
#include "services/analytics/analytics_manager.h"
#include "shell/startup/load_game.h"
#include "shell/startup/loading_modules.h"
#include "shell/startup/trellis_game_api.h"
#include "shop/monetization/interstitial_config_builder.h"
#include "shop/monetization/remote_ab_test_runner.h"

#include <map>

namespace quarrytide {

namespace {
PerRun<bool> wasManagersLoaded;
PerRun<std::vector<ManagerRow>> managers;

std::vector<Own<ILoadingTaskV2>> stepsOf(ManagerRow::SetUp setUp)
{
    std::vector<Own<ILoadingTaskV2>> steps;
    // For a row that stands for a manager, makeStep() creates the manager now, so the table's
    // order is also the order of creation. Rows from ManagerRow::elsewhere have an empty makeStep
    // and must not be asked for.
    for (const auto& row : *managers)
        if (row.setUp == setUp) steps.push_back(row.makeStep());
    return steps;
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
    config.analyticsAccessor = &AnalyticsManager::Instance();
    return TrellisLoading::getRewardedVideoLoadingTask(make<TrellisGameApi>(), config);
}

Own<ILoadingTaskV2> interstitials()
{
    return TrellisLoading::getInterstitialVideoLoadingTask(
        make<TrellisGameApi>(), InterstitialConfigBuilder::getConfig());
}
}

void ManagerLoading::use(std::vector<ManagerRow> table)
{
    *managers = std::move(table);
}

Own<ILoadingTaskV2> ManagerLoading::getLoadingTask()
{
    const bool isFirst = !*wasManagersLoaded;
    std::vector<Own<ILoadingTaskV2>> steps;
    if (isFirst) {
        auto early = stepsOf(ManagerRow::SetUp::AtFirstLogIn);
        early.push_back(trellisLoading());
        steps.push_back(LoadingTaskV2::create("ManagerLoading.onlyOnceEarly", early));
    }
    steps.push_back(LoadingTaskV2::create("ManagerLoading.trellisEarlyLoading", {trellisLoading(), rewardedVideos()}));
    steps.push_back(
        LoadingTaskV2::create("ManagerLoading.EachTimeManagerInit", stepsOf(ManagerRow::SetUp::AtEachLogIn)));
    // Passes the function and not its result, so the interstitial config isn't read while this
    // list is being built.
    steps.push_back(
        LoadingTaskV2::create("ManagerLoading.trellisLateLoading", {LoadingTaskV2::createDelayed(&interstitials)}));
    if (isFirst)
        steps.push_back(
            LoadingTaskV2::create("ManagerLoading.onlyOnceLate", {PushNotificationLoading::getLoadingTask()}));
    // Stays last, because it declares the game ready and ends the once-only steps for this run.
    steps.push_back(LoadingTaskV2::create("markManagersAsLoaded", &markManagersAsLoaded));
    return LoadingTaskV2::create("ManagerLoading", steps);
}

void ManagerLoading::dropManagers()
{
    // The map sorts the places and finds doubles before anything is dropped: 20, 5 and 10 are
    // dropped as 5, 10, 20, while a second 10 throws with all managers still in place.
    std::map<int, void (*)()> drops;
    for (const auto& row : *managers)
        if (row.atRelogin.isDropped() && !drops.emplace(row.atRelogin.place, row.drop).second)
            throw std::logic_error("Two managers are dropped at place " + std::to_string(row.atRelogin.place));
    for (const auto& [place, drop] : drops) drop();
    TrellisLoading::restart();
}

Task<> ManagerLoading::initAbTests()
{
    return RemoteConfigManager::Instance().initAbTests(std::make_shared<RemoteAbTestRunner>());
}

void ManagerLoading::markManagersAsLoaded()
{
    *wasManagersLoaded = true;
    LoadGame::markGameAsReady();
}

}
