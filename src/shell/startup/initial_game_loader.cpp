/*
 * Joins the start-up steps into one list, from the first frame of the loading screen to the log-in
 * with the first scene as its last task. Consent and resources run as forks beside the main list,
 * and the steps that depend on them wait for requirements. Inner lists are built late, inside
 * delayed tasks, so that they see the state of that moment.
 */
#include "shell/startup/initial_game_loader.h"

#include "backend/config/game_config.h"
#include "data/translations/translation.h"
#include "engine/core/log.h"
#include "popups/terms/ensure_terms_of_service_route.h"
#include "services/ads/rewarded_ads.h"
#include "shell/startup/api_auth.h"
#include "shell/startup/loading_modules.h"
#include "shell/startup/loading_scene.h"
#include "world/composition/choose_level_scene.h"
#include "world/composition/first_pictures.h"

namespace quarrytide {

namespace {
PerRun<Own<ILoadingTaskV2> (*)()> firstSceneReplacement;
}

const LoadingRequirement InitialGameLoader::maxConsent{"MaxConsent"};

std::vector<LoadingRequirement> InitialGameLoader::heavyTasks()
{
    return {Translation::loadingRequirement, ResourcesLoading::loadingRequirement};
}

// Starts from heavyTasks, so whatever is added there belongs here as well: two from there and two
// more make four.
std::vector<LoadingRequirement> InitialGameLoader::oneTimeTasks()
{
    auto all = heavyTasks();
    all.push_back(maxConsent);
    all.push_back(AnalyticsLoading::loadingRequirement);
    return all;
}

void InitialGameLoader::startInitialLoading()
{
    LoadingScene::executeLoadingTaskInteractive(
        "InitialGameLoader::startInitialLoading", LoadingScene::Style::Loading, getInitialGameLoadingTask());
}

Own<ILoadingTaskV2> InitialGameLoader::getInitialGameLoadingTask()
{
    const auto list = make<LoadingTaskListV2>("InitialGameLoader");
    list->addTask(LoadingTaskV2::createSkipFrame(), 1); // the loading screen shows before any work
    // Delayed, so the icons are rendered only after the skipped frame and not while the tree is
    // being built.
    list->addTask(LoadingTaskV2::createDelayed([] {
        FirstPictures::renderHudIcons();
        configureRewardedVideo();
        return createFirstLoadingTasks();
    }),
        99);
    return list;
}

void InitialGameLoader::replaceFirstScene(Own<ILoadingTaskV2> (*getLoadingTask)())
{
    *firstSceneReplacement = getLoadingTask;
}

void InitialGameLoader::configureRewardedVideo()
{
    RewardedAds::setConfig(GameConfig::RewardedAdsId());
    RewardedAds::setRewardedVideoEnabled(true);
}

Own<ILoadingTaskV2> InitialGameLoader::createFirstLoadingTasks()
{
    const auto list = make<LoadingTaskListV2>("InitialGameLoader.FirstLoadingTasks");
    list->addTask(EssentialLoading::getPreConsentLoadingTasks(), 9);
    // A fork: the terms can be shown while the ads are still starting. Whoever needs its end waits
    // for maxConsent.
    list->addTask(LoadingTaskV2::forkTask(getConsentTask()), 5);
    list->addTask(EnsureTermsOfServiceRoute::showConsentLoadingTask(), 1);
    // Has to start before the post-consent steps. The analytics among them wait for maxConsent,
    // which may itself wait for these resources, so in the opposite order the loading could stand
    // still for good.
    list->addTask(LoadingTaskV2::forkTask(ResourcesLoading::getResourcesLoadingTask()), 15);
    list->addTask(EssentialLoading::getPostConsentLoadingTasks(), 5);
    // The social step fills in the log-in data of ApiAuth, so the log-in must not begin before it
    // has finished.
    list->addTask(LoadingTaskV2::waitFor(SocialLoading::loadingRequirement), 1);
    list->addTask(LoadingTaskV2::waitFor(AnalyticsLoading::loadingRequirement), 1);
    list->addTask(LoadingTaskV2::createDelayed(&createFinalLoadingTasks), 65);
    return list;
}

// The analytics wait for it: until the player has agreed, nothing is reported before texts and resources are there.
Own<ILoadingTaskV2> InitialGameLoader::getConsentTask()
{
    const auto list = make<LoadingTaskListV2>("InitialGameLoader.getConsent");
    list->addTask(RewardedAds::getInitAndWaitLoadingTask(), 90);
    list->addTask(LoadingTaskV2::createDelayed(&checkConsentLater), 1);
    list->addTask(LoadingTaskV2::finish(maxConsent), 1);
    return list;
}

Own<ILoadingTaskV2> InitialGameLoader::checkConsentLater()
{
    // Asked once, after the ads have started. With consent by then there is nothing to wait for;
    // otherwise the wait is for texts and resources, not for the consent itself.
    if (EnsureTermsOfServiceRoute::hasConsent()) return LoadingTaskV2::empty();
    return LoadingTaskV2::create("InitialGameLoader.checkConsent", {LoadingTaskV2::waitFor(heavyTasks())});
}

Own<ILoadingTaskV2> InitialGameLoader::createFinalLoadingTasks()
{
    // Read only when this step is reached, so replaceFirstScene takes effect up to that moment.
    // Null means the usual scene.
    const auto firstScene =
        *firstSceneReplacement ? (*firstSceneReplacement)() : ChooseLevelScene::getOpenSceneTaskStatic();
    return ApiAuth::getAuthenticateUsingDataTask(
        firstScene, [] { logInfo("[InitialGameLoader] initial game loading finished"); });
}

}
