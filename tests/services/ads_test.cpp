/*
 * Follows rewarded and interstitial videos from the log-in to the answer the player gets. The
 * Videos fixture supplies its own scene, game API, analytics and advertisement provider, and each
 * of them records what it is told. A test usually logs in, starts a video with watch(), lets time
 * pass and closes it with end(). The answer then stands in `rewarded`, the reported events in
 * VideoEvents, and toasts and the loading count in Scene.
 */
#include "backend/config/game_config_ads.h"
#include "data/loading/loading_tasks_extensions.h"
#include "data/storage/secured_key_value.h"
#include "data/time/backend_time_manager.h"
#include "engine/audio/audio.h"
#include "engine/device/ads.h"
#include "kit/game_test.h"
#include "popups/spare/interstitial_viewer.h"
#include "services/ads/rewarded_ads.h"
#include "services/ads/rewarded_video_manager.h"
#include "services/bridge/sdk_callbacks.h"
#include "services/spare/rewarded_video_button.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Scene : IGameScene, ISceneLoadingWidget {
    // Shows less hides: 0 means that they balance, and a second hide would give -1.
    int busy = 0;
    std::vector<std::string> toasts;
    // The scene is its own indicator, so loading calls and toasts are recorded in one object.
    Ref<ISceneLoadingWidget> loadingIndicator() override { return this; }
    void showToast(const std::string& text) override { toasts.push_back(text); }
    void show() override { ++busy; }
    void hide() override { --busy; }
};

struct GameApi : ITrellisGameApi {
    Own<Scene> scene = make<Scene>();
    // Unsubscribing this context is how a test ends the log-in.
    Own<ManualSubjectContext> logIn = make<ManualSubjectContext>();
    Ref<IGameScene> activeScene() const override { return scene; }
    Ref<ISubjectContext> context() const override { return logIn; }
    std::string playerId() const override { return "player"; }
};

// An advertisement that runs until the test ends it.
struct LongAds : Ads {
    Completion<bool> ended;
    std::function<void()> click;
    Task<bool> show(AdKind, std::function<void()> clicked) override
    {
        click = std::move(clicked);
        // Several tests show more than one video. Each showing needs a new completion, as the
        // previous one may be set already.
        ended = {};
        return ended.task();
    }
};

struct VideoEvents : IRewardedVideoAnalytics, IInterstitialVideoAnalytics {
    std::vector<std::string> events;
    // Only rewarded videos write here; an interstitial event leaves the earlier parameters
    // standing.
    RewardedVideoAnalyticsParameters last;
    void logRewardedVideo(VideoAdAnalyticsEvent event, const RewardedVideoAnalyticsParameters& parameters) override
    {
        events.push_back(enumName(event));
        last = parameters;
    }
    void logInterstitialVideo(VideoAdAnalyticsEvent event, const InterstitialVideoAnalyticsParameters&) override
    {
        events.push_back(enumName(event));
    }
};

struct Videos : GameTest {
    Own<GameApi> api = make<GameApi>();
    Own<VideoEvents> analytics = make<VideoEvents>();
    Own<LongAds> ads = make<LongAds>();
    // Three states matter: empty while there is no answer, then true or false.
    std::optional<bool> rewarded;

    // The order counts: storage and backend time come up first, and the test's provider is in
    // place and available before RewardedAds is initialised, so that initialisation already meets
    // it.
    Videos()
    {
        KeyValue::setPrefix("test");
        SecuredKeyValue::init("device");
        BackendTimeManager::start();
        BackendTimeManager::Instance()->setBackendTime(Clock::utcMilliseconds());
        VeltroSdk::init();
        SdkCallbacks::init();
        Ads::replaceWith(ads);
        ads->available = true;
        RewardedAds::setConfig(GameConfigAds::applovinConfig());
        RewardedAds::setRewardedVideoEnabled(true);
        finish(RewardedAds::initAndWait());
        finish(TrellisAnalytics::Instance().init(api));
    }
    void finish(const Task<>& task)
    {
        // The limit turns a task that never ends into a failure instead of a hang.
        EXPECT_TRUE(waitUntil([&] { return task.done(); }, 60));
    }
    void logIn(RewardedVideoBasicConfig config)
    {
        // The configuration is taken by value so that the shared recorder can be put into it,
        // whichever log-in a test chooses.
        config.analyticsAccessor = analytics;
        finish(LoadingTasksExtensions::executeTask(RewardedVideoManager::getLoadingTaskV2(api, config)));
    }
    void logIn()
    {
        logIn({.maxLoadTime = 10, .manualInit = true, .preloadPolicy = VideoAdPreloadPolicy::AlwaysPreloadAsync});
    }
    void watch()
    {
        // Forgets the previous answer, or a test that watches twice could mistake it for the new
        // one.
        rewarded.reset();
        GameRewardedVideo::Viewer().showVideoAndLoadNextRoute(
            GameRewardedVideo::createReferer(VideoAdReferrer::SkipTime, {}),
            [this](bool success) { rewarded = success; });
        // One frame lets the showing begin; the answer is not expected yet.
        step();
    }
    void end(bool watched)
    {
        ads->ended.set(watched);
        // Setting the result only ends the provider's task. The frames after it let the answer and
        // the events arrive.
        step(10);
    }
};

TEST_F(Videos, RewardThoseWhoWatchToTheEnd)
{
    logIn();
    watch();
    EXPECT_TRUE(Audio::isPaused());
    EXPECT_EQ(api->scene->busy, 1);
    EXPECT_FALSE(RewardedAds::canShowRewarded()) << "one at a time";
    ads->click();
    // The second click must leave no trace: the events below hold a single "Click".
    ads->click();
    wait(5);
    end(true);
    EXPECT_EQ(rewarded, true);
    EXPECT_FALSE(Audio::isPaused());
    EXPECT_EQ(api->scene->busy, 0);
    EXPECT_THAT(analytics->events, ElementsAre("Start", "Click", "Finish", "ImpressionInfo"));
    EXPECT_EQ(analytics->last.referrer.referrer, "SkipTime");
    // Exactly the time waited between the start and the end.
    EXPECT_EQ(analytics->last.timeHasPassedSeconds, 5);
    EXPECT_TRUE(analytics->last.isSuccess && analytics->last.fillRate);
    EXPECT_EQ(GameRewardedVideo::Manager().getWatchedVideosQuantity(), 1) << "also when it was clicked";
    EXPECT_TRUE(GameRewardedVideo::Viewer().lastVideoTime.value().isTimeSet());
}

TEST_F(Videos, GiveNothingWhenClosedEarlyUnlessHalfAMinuteHasPassed)
{
    logIn();
    for (const bool patient : {false, true}) {
        watch();
        // Closing after 20 s gives nothing and after 30 s gives the reward. Both still count as
        // unsuccessful in analytics, and neither adds to the watched videos.
        wait(patient ? 30 : 20);
        end(false);
        EXPECT_EQ(rewarded, patient);
        EXPECT_FALSE(analytics->last.isSuccess);
    }
    EXPECT_EQ(GameRewardedVideo::Manager().getWatchedVideosQuantity(), 0);
    EXPECT_FALSE(GameRewardedVideo::Viewer().lastVideoTime.value().isTimeSet());
}

TEST_F(Videos, AreNotReadyForAWhileAndSaySo)
{
    logIn();
    ads->available = false;
    wait(16); // the last good answer holds for 5 s, and the next look comes within 10
    EXPECT_FALSE(GameRewardedVideo::Manager().videoAvailability.value());
    watch();
    EXPECT_THAT(api->scene->toasts, ElementsAre("The video is not available now. Please try again later"));
    // This tests whether there is an answer at all, not its value: the optional is still empty.
    // After 11 more seconds it holds false.
    EXPECT_FALSE(rewarded) << "the next one may still come";
    EXPECT_EQ(api->scene->busy, 1);
    wait(11);
    EXPECT_EQ(rewarded, false);
    EXPECT_EQ(api->scene->busy, 0);
    // Nothing was shown, so there is neither a start nor a cancel.
    EXPECT_THAT(analytics->events, ElementsAre("ImpressionInfo"));
    ads->available = true;
    // Once a video can be had again, the manager notices within about a second.
    wait(1.1);
    EXPECT_TRUE(GameRewardedVideo::Manager().videoAvailability.value());
}

// The advertisement takes the player out of the game: the game is paused, and yet its time stays good.
TEST_F(Videos, SurviveALongPause)
{
    logIn();
    watch();
    FrameLoop::happened(WindowEvent::Hidden);
    step();
    // The hour passes between hiding and showing the window, while the video is still open.
    later(3600);
    FrameLoop::happened(WindowEvent::Shown);
    step(2);
    end(false);
    // The video was closed early, but far more than half a minute has gone by, so the reward is
    // given.
    EXPECT_EQ(rewarded, true);
    EXPECT_TRUE(BackendTime::isTimeValid());
    EXPECT_EQ(analytics->last.timeHasPassedSeconds, 3600);
}

TEST_F(Videos, AnswerWhenTheServiceFails)
{
    struct BrokenAds : Ads {
        // It throws from the call itself, so there is no task that could carry the failure.
        Task<bool> show(AdKind, std::function<void()>) override { throw std::runtime_error("no film"); }
    };
    logIn();
    expectError("no film");
    const auto broken = make<BrokenAds>();
    broken->available = true;
    Ads::replaceWith(broken);
    watch();
    // The optional is still empty: the failure is answered some frames later, not within watch().
    EXPECT_FALSE(rewarded);
    step(10);
    EXPECT_EQ(rewarded, false);
    // A failed showing must give back what it took, or the sound would stay off and no further
    // video could start.
    EXPECT_FALSE(Audio::isPaused());
    EXPECT_TRUE(RewardedAds::canShowRewarded());
}

TEST_F(Videos, KeepLookingUntilTheLogInEnds)
{
    logIn();
    api->logIn->unsubscribeAll();
    ads->available = false;
    wait(20);
    // After the log-in has ended nobody looks any more, so the old answer stands although the
    // provider has nothing. 20 s would be enough for a running manager to notice.
    EXPECT_TRUE(GameRewardedVideo::Manager().videoAvailability.value());
    logIn();
    // A new log-in looks afresh and finds out at once.
    EXPECT_FALSE(GameRewardedVideo::Manager().videoAvailability.value());
}

TEST_F(Videos, AreOfferedByAButtonThatFadesWithoutThem)
{
    // Videos are switched on here, but this player may not see them; the button has to tell the
    // two apart.
    logIn({.preloadPolicy = VideoAdPreloadPolicy::AlwaysPreloadAsync, .canShowVideoForPlayer = [] { return false; }});
    EXPECT_TRUE(RewardedAds::isRewardedVideoEnabled());
    const auto object = SceneObject::create("Button");
    object->addComponent<Sprite>();
    const auto button = object->addComponent<Button>();
    const auto video = object->addComponent<RewardedVideoButton>();
    int clicks = 0;
    video->signalOnClick.AddUnownedListener([&] { ++clicks; });
    step();
    const auto alpha = [&] { return button->look(Button::State::Normal).color.a; };
    EXPECT_FLOAT_EQ(alpha(), 0.7f);
    // Without a video the click leads to a toast, and signalOnClick stays silent.
    button->onClick.Invoke();
    EXPECT_EQ(api->scene->toasts.size(), 1u);

    logIn();
    // The same button follows the new log-in's manager without being built again.
    EXPECT_FLOAT_EQ(alpha(), 1);
    button->onClick.Invoke();
    video->isEnabled.setValue(false);
    EXPECT_FLOAT_EQ(alpha(), 0.7f);
    button->onClick.Invoke();
    // Of three clicks only the second counts. The first brought the toast, and the third, on a
    // disabled button, brought neither toast nor signal.
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(api->scene->toasts.size(), 1u);
}

TEST_F(Videos, KeepInterstitialsApart)
{
    bool allowed = false;
    InterstitialVideoBasicConfig config{.manualInit = true, .analyticsAccessor = analytics};
    // Captured by reference, so setting `allowed` later changes the answer of a manager that is
    // already running.
    config.canShowVideoForPlayer = [&] { return allowed; };
    logIn();
    finish(LoadingTasksExtensions::executeTask(InterstitialVideoManager::getLoadingTask(api, config)));
    auto& manager = GameInterstitialVideo::Manager();
    // Time alone must not make an interstitial ready while the player is not allowed one.
    wait(120);
    EXPECT_FALSE(RewardedAds::isInterstitialEnabled() || manager.videoAvailability.value());

    allowed = true;
    wait(12);
    EXPECT_TRUE(manager.isReadyToShow());
    expectError("disableAdsOfferImpressions"); // there is no configuration here
    int offers = 0;
    // The first function says whether the offer applies, the second makes it and here only counts.
    InterstitialViewer::turnOffAdsOffer() = {[] { return true; },
        [&] {
            ++offers;
            return finishedTask();
        }};
    const auto show = [&](bool watched) {
        const auto shown = InterstitialViewer::miniRouteAsync(VideoAdReferrer::SkipTime);
        step();
        end(watched);
        // Tells whether the whole route has finished, not whether the video was watched.
        return shown.done();
    };
    EXPECT_TRUE(show(false)) << "closed early: the next one may come at once";
    EXPECT_TRUE(manager.isReadyToShow());
    EXPECT_TRUE(show(true));
    // Two showings, one offer.
    EXPECT_EQ(offers, 1);
    // Checked before the rewarded video below, which reports into the same list.
    EXPECT_THAT(analytics->events, ElementsAre("Start", "Cancel", "Start", "Finish"));
    EXPECT_FALSE(manager.isReadyToShow());
    EXPECT_TRUE(log.has("[Interstitials] not enough time (45s) since last interstitial"));
    // One second more than the 45 s that must follow a finished interstitial.
    wait(46);
    EXPECT_TRUE(manager.isReadyToShow());
    watch();
    end(true);
    // 50 s is past the 45 s pause but short of the 120 s that a rewarded video demands, so only
    // the second rule can hold the interstitial back.
    wait(50);
    EXPECT_FALSE(manager.isReadyToShow());
    EXPECT_TRUE(log.has("[Interstitials] not enough time (120s) since last rewarded video"));
}

TEST_F(Videos, KnowTheServicesOwnTests)
{
    ads->abTestValues["frequency"] = "often";
    EXPECT_EQ(AppLovinMaxAbTests::getAbTestValue("frequency"), "often");
    // An unknown name gives an empty text, not an error.
    EXPECT_EQ(AppLovinMaxAbTests::getAbTestValue("unknown"), "");
}

TEST_F(Videos, WaitForNobodyWhenAdvertisementsAreOff)
{
    // Undoes the fixture's set-up, so that advertisements have not been switched on.
    restart();
    const auto ready = RewardedAds::initAndWait();
    EXPECT_TRUE(ready.done());
    bool answered = false;
    RewardedAds::showVideo([&](bool success) { answered = !success; }, {});
    // The refusal comes before showVideo returns; no frame is stepped in between. The flag is set
    // only by an answer of false.
    EXPECT_TRUE(answered);
    EXPECT_THAT(Ads::current().takeCalls(), IsEmpty());
}

}
}
