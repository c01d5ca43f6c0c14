/*
 * Builds the start-up steps as loading tasks, grouped by area, for others to place in their trees.
 * The work sits in lambdas and function pointers, which run when their step comes and not when the
 * tree is built. The areas depend on each other through requirements: resources, social networks
 * and analytics each finish their own, and the analytics wait for consent and the social step.
 * What the social steps find goes into ApiAuth, where the log-in picks it up.
 */
#include "shell/startup/loading_modules.h"

#include "backend/client/api_user_id.h"
#include "backend/client/api_v2.h"
#include "backend/config/game_config.h"
#include "backend/config/game_features.h"
#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "data/loading/load_template_from_file.h"
#include "data/loading/loading_tasks_extensions.h"
#include "data/storage/secured_key_value.h"
#include "data/translations/translation.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/program/real_time.h"
#include "popups/dialogs/ser_dialog_holder.h"
#include "runtime/util/u_build.h"
#include "services/analytics/analytics_manager.h"
#include "services/analytics/first_session.h"
#include "services/analytics/first_session_event.h"
#include "services/analytics/game_config_analytics.h"
#include "services/analytics/session_manager.h"
#include "services/bridge/anr_check.h"
#include "services/bridge/sdk_callbacks.h"
#include "services/pushes/push_notifications.h"
#include "services/pushes/push_notifications_manager.h"
#include "shell/routes/push_permission_route.h"
#include "shell/startup/api_auth.h"
#include "shell/startup/initial_game_loader.h"
#include "shell/text/rich_labels_manager.h"
#include "shell/tools/sound_manager.h"
#include "social/log_in/apple_log_in.h"
#include "social/network/facebook_social.h"

namespace quarrytide {

namespace {
// Lasts for the run, so that a second resources task can tell that the work is done.
struct LoadingState {
    bool isResourcesReady = false;
};
PerRun<LoadingState> loadingState;

// A step that only tells AnrCheck how far the start has come. The text is captured by value, since
// the step runs long after the reference passed in may have ended.
Own<ILoadingTaskV2> mark(const std::string& id, const std::string& text)
{
    return LoadingTaskV2::create(id, [text] { AnrCheck::setMessage(text); });
}
}

// ---- Before anything else -----------------------------------------------------------------------------------------

Own<ILoadingTaskV2> EssentialLoading::getPreConsentLoadingTasks()
{
    // These steps come before the two parallel groups, so KeyValue has its prefix and the random
    // numbers their seed when those groups start.
    const auto firstSteps = LoadingTaskV2::create("PreConsentLoading.firstSteps",
        {
            mark("initAnrDebugger", "EssLoad.st"),
            LoadingTaskV2::create(
                "configureRandom", [] { Random::seed(static_cast<uint32_t>(Clock::utcMilliseconds() * 10'000)); }),
            LoadingTaskV2::create("configureFrameRate", [] { setFrameRate(60); }),
            LoadingTaskV2::create("initKeyValue", [] { KeyValue::setPrefix(GameConfig::GameId); }),
            VeltroSdk::getLoadingTaskV2(),
        });
    // SecuredKeyValue gets the device id first, so it is set up before the pending actions and the
    // session that follow in this list.
    const auto userIdTasks = LoadingTaskV2::create("PreConsentLoading.userIdTasks",
        {
            LoadingTaskV2::create("initSecuredKeyValue", [] { SecuredKeyValue::init(ApiUserId::getUserDeviceId()); }),
            LoadingTaskV2::create("initSound", &SoundManager::onLaunch),
            LoadingTaskV2::create("ApiPendingActions.init", &ApiPendingActions::init),
            LoadingTaskV2::create("SessionManager.init", &SessionManager::init),
        });
    const auto resourcesTasks =
        LoadingTaskV2::create("PreConsentLoading.resourcesTasks", {TranslationLoading::getLoadingTask()});
    // The texts don't hold up the steps after them. Code that shows a text early therefore has to
    // wait for Translation::loadingRequirement, as the log-in does before its pop-ups.
    return LoadingTaskV2::create("PreConsentLoadingTasks",
        {firstSteps, LoadingTaskV2::makeParallel(userIdTasks), LoadingTaskV2::makeParallel(resourcesTasks)});
}

Own<ILoadingTaskV2> EssentialLoading::getPostConsentLoadingTasks()
{
    // The social steps must stand before the analytics, which wait for the social requirement; the
    // other way round that wait would never end.
    return LoadingTaskV2::create("PostConsentLoading",
        {SocialLoading::getLoadingTask(), AnalyticsLoading::getLoadingTask(),
            mark("onEssentialsLoaded", "EssLoad.fn")});
}

// ---- Texts and resources ------------------------------------------------------------------------------------------

void TranslationLoading::configureGameTranslation()
{
    const bool inChina = GameRegionConfig::isRegion(GameRegion::China);
    std::vector<std::string> languages{"en", "ru", "de", "fr", "es", "pt", "it", "ja", "zh_CN", "zh_TW", "ko", "uk"};
    // Replaces the whole list: three languages instead of twelve, with Chinese as the default too.
    if (inChina) languages = {"zh_CN", "zh_TW", "en"};

    Translation& translation = Translation::Instance();
    if (inChina) translation.defaultLanguage = "zh_CN";
    translation.setSupportedLanguages(std::move(languages));
    // The left code isn't in the lists above and the right one stands in for it: "ca" is served
    // with "es", and a plain "zh" with "zh_CN".
    translation.setLanguageSynonims({{"ca", "es"}, {"zh", "zh_CN"}});
}

Own<ILoadingTaskV2> TranslationLoading::getLoadingTask()
{
    const auto list = make<LoadingTaskListV2>("TranslationLoading");
    // Comes first so that the loading after it finds the languages and the default already set.
    list->addTask(LoadingTaskV2::create("configureGameTranslation", &configureGameTranslation), 10);
    list->addTask(Translation::getLoadingTaskV2(), 90);
    return list;
}

const LoadingRequirement ResourcesLoading::loadingRequirement{"ResourcesLoading"};
bool ResourcesLoading::isResourcesReady()
{
    return loadingState->isResourcesReady;
}

Own<ILoadingTaskV2> ResourcesLoading::getResourcesLoadingTask()
{
    return LoadingTaskV2::createDelayed([]() -> Own<ILoadingTaskV2> {
        // Checked when the task runs, so a tree built before the resources were ready still skips
        // them if they are there by then. The empty task doesn't finish the requirement a second
        // time; it was finished by the first load.
        if (loadingState->isResourcesReady) return LoadingTaskV2::empty();
        const auto list = make<LoadingTaskListV2>("ResourcesLoading");
        list->addTask(LoadingTasksExtensions::toV2(LoadTemplateFromFile::createLoadMultiple(
                                                       {"prefabs/GlobalIconStorageHolder", "prefabs/MapConfigHolder"}),
                          "PrefabLoadingTask"),
            50);
        list->addTask(RichLabelsManager::Instance().getLoadingTask({FallbackFonts::defaultFontsCJK}), 15);
        list->addTask(SerDialogHolder::getLoadingTask(), 10);
        // The flag goes up before the requirement is finished, so whoever waited for the
        // requirement finds isResourcesReady true.
        list->addTask(
            LoadingTaskV2::create("finishResourcesLoading", [] { loadingState->isResourcesReady = true; }), 1);
        list->addTask(LoadingTaskV2::finish(loadingRequirement), 1);
        return list;
    });
}

// ---- Social networks and analytics --------------------------------------------------------------------------------

const LoadingRequirement SocialLoading::loadingRequirement{"SocialLoading"};

namespace {
void configureSocial()
{
    // With the feature off no network is registered here, but the later steps still call
    // SocialAuthenticate.
    if (GameFeatures::facebookSdk)
        Social::init(FacebookSocial({.permissions = FacebookParams::GamingPermissions, .friendPhotoSize = "250"}));
}

Task<> initSocialSdk()
{
    co_await SocialAuthenticate::Instance().initSDK();
}

Task<> findAppleLogIn()
{
    AppleLogIn::Instance().init(ownOf(ApiV2::Instance()));
    // An empty answer leaves appleLogInData as it was, whereas the check for fbData below stores
    // an empty answer too.
    if (const auto stored = co_await AppleLogIn::Instance().isLoggedIn()) ApiAuth::Instance().appleLogInData = stored;
}

Task<> checkIfLoggedIn()
{
    // Runs after initSDK, as it asks the same object. An empty result makes isSocialLoggedIn
    // false.
    ApiAuth::Instance().fbData = co_await SocialAuthenticate::Instance().isLoggedIn();
}
}

Own<ILoadingTaskV2> SocialLoading::getLoadingTask()
{
    // The order matters: the network is registered, then its SDK is started, and only then is it
    // asked for a log-in. The requirement comes last, so those who wait for it find both log-in
    // fields of ApiAuth settled.
    return LoadingTaskV2::create("SocialLoading",
        {
            LoadingTaskV2::create("configureSocial", &configureSocial),
            LoadingTaskV2::create("initSocialSdk", &initSocialSdk),
            LoadingTaskV2::create("AppleLogIn", &findAppleLogIn),
            LoadingTaskV2::create("checkIfLoggedIn", &checkIfLoggedIn),
            LoadingTaskV2::finish(loadingRequirement),
        });
}

const LoadingRequirement AnalyticsLoading::loadingRequirement{"Analytics"};

namespace {
void addLog()
{
    // Other builds get no log provider, and the version isn't logged either.
    if (!UBuild::isDebugBuild()) return;
    Statistics2::addProvider(Statistics2_Log::create());
    logInfo("[Statistics2] Game Version: " + GameConfig::ApplicationVersion());
}

// Events go to the services in the order of these steps.
Own<ILoadingTaskV2> provider(const std::string& id, std::function<Own<IStatisticsProvider>()> create)
{
    // The provider is made when its step runs, so the configuration it needs is read then, after
    // the waits at the head of the analytics list.
    return LoadingTaskV2::create(id, [create = std::move(create)] { Statistics2::addProvider(create()); });
}

// Shared by the first start and the reload, so a change here affects both.
Own<ILoadingTaskV2> initPushes()
{
    return LoadingTaskV2::create("DevToDevPush", [] {
        return PushNotifications::initWithOffline(
            make<PushNotificationsProviderDevToDev>(false), make<OfflinePushNotificationProviderAndroid>());
    });
}
}

Own<ILoadingTaskV2> AnalyticsLoading::getLoadingTask()
{
    // Nothing is set up before consent and the social step are through. The providers are added
    // before Statistics2::init, and the first session is set up before its first event is logged.
    // A new provider belongs above the init step, and the requirement stays at the end, since the
    // log-in at the start waits for it.
    return LoadingTaskV2::create("AnalyticsLoading",
        {
            LoadingTaskV2::waitFor({InitialGameLoader::maxConsent, SocialLoading::loadingRequirement}),
            LoadingTaskV2::create("Log", &addLog),
            provider("Facebook", &Statistics2_Facebook::create),
            initPushes(),
            provider("DevToDev", [] { return Statistics2_DevToDev::create(GameConfigAnalytics::devToDev()); }),
            provider("Adjust", [] { return Statistics2_Adjust::create(GameConfigAnalytics::adjustConfig()); }),
            provider("ByteBrew", [] { return Statistics2_ByteBrew::create(GameConfigAnalytics::byteBrewConfig()); }),
            provider("EngineAnalytics", &Statistics2_EngineAnalytics::create),
            provider("Firebase", &Statistics2_Firebase::create),
            LoadingTaskV2::create("Statistics2", &Statistics2::init),
            LoadingTaskV2::create("initFirstSession", &FirstSession::init),
            LoadingTaskV2::create(
                "logOpenGame", [] { FirstSession::logFirstSessionStep(FirstSessionEvent::OpenGame); }),
            LoadingTaskV2::finish(loadingRequirement),
        });
}

Own<ILoadingTaskV2> AnalyticsLoading::getReloadingTask()
{
    // Only the pushes are set up again. The providers and the first session remain from the start
    // and aren't added a second time.
    return LoadingTaskV2::create("AnalyticsLoading.reload", {initPushes()});
}

Own<ILoadingTaskV2> AnalyticsLoading::getAfterManagersLoadedTask()
{
    // The player's context is set before the two managers start, so it is in place for whatever
    // they report.
    return LoadingTaskV2::create("AfterManagersLoaded",
        {
            LoadingTaskV2::create("reportCurrentPlayerInfo",
                [] {
                    // Used without a check for null, so this task may run only once a log-in has
                    // brought a player.
                    const Own<Player> player = Api::Instance().currentPlayer();
                    Statistics2::setPlayerContext({player->analyticsId(), player->launch, 0});
                }),
            LoadingTaskV2::create("AnalyticsManager", [] { return AnalyticsManager::Instance().init(); }),
            LoadingTaskV2::create("NewAnalyticsManager", [] { NewAnalyticsManager::Instance().init(); }),
        });
}

Own<ILoadingTaskV2> PushNotificationLoading::getLoadingTask()
{
    // The permission route comes first, then the scheduling for this launch, then the manager's
    // own init. Each is a step with its own name, which keeps them apart in the loading tree.
    return LoadingTaskV2::create("PushNotificationLoading",
        {
            LoadingTaskV2::create("PushPermissionRoute", &PushPermissionRoute::onLaunch),
            LoadingTaskV2::create(
                "scheduleNotificationsOnAppLaunch", &PushNotificationsManager::scheduleNotificationsOnAppLaunch),
            LoadingTaskV2::create("PushNotificationsManager.init", &PushNotificationsManager::init),
        });
}

}
