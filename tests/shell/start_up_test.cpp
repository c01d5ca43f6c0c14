/*
 * Plays the way into the game and back to its start: the terms, a failing log-in, a demanded
 * update, a changed clock, a reset of the progress and the order of the loading tasks. Tests
 * either launch() and answer the dialogs as they come, or enter the world first and bring about a
 * new log-in from there. Such a log-in replaces the scene, so it is recognised by the old
 * reference emptying or by another scene being active. Faults of the backend are set before the
 * step that should meet them and mended before the one that should succeed.
 */
#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "data/time/backend_time.h"
#include "economy/records/currency_actions.h"
#include "engine/device/analytics.h"
#include "engine/device/device_info.h"
#include "kit/play_test.h"
#include "popups/terms/terms_of_service_pop_up.h"
#include "shell/messages/message_pop_up.h"
#include "shell/routes/push_permission_route.h"
#include "shell/spare/in_work_pop_up.h"
#include "shell/startup/initial_game_loader.h"
#include "shell/startup/load_game.h"
#include "shell/startup/loading_scene.h"
#include "shell/startup/reset_progress_route.h"
#include "world/composition/choose_level_scene.h"
#include "world/composition/merge_worlds_manager.h"

#include <fmt/format.h>

namespace quarrytide {
namespace {

using testing::Contains;

struct StartUp : PlayTest {
    void acceptTerms()
    {
        // A failed ASSERT leaves just this function. The test that called it goes on, though it is
        // marked as failed.
        ASSERT_TRUE(waitForButton("Accept"));
        tap("Accept");
    }
    bool waitForButton(const char* name)
    {
        // Loading can come before the button, hence the long limit. The result is kept because the
        // pause below is taken whether the button was found or not.
        const bool found = waitUntil([&] { return static_cast<bool>(find(name)); }, 60);
        wait(2); // until it stands still and takes clicks
        return found;
    }
};

TEST_F(StartUp, ANewPlayerAcceptsTheTermsOnce)
{
    launch();
    // The texts are read by a worker, so this keeps them away for as long as the test likes. The
    // terms must not appear without them.
    holdBack(WorkKind::Worker);
    wait(1);
    EXPECT_FALSE(find("Accept")) << "The texts aren't there yet";
    release(WorkKind::Worker);
    ASSERT_TRUE(waitForButton("Accept"));
    screenshot("terms");
    // Neither a tap outside nor the Escape key may get round the question: Reject must still be
    // there to be tapped.
    tap(Vector2{60, 60}); // beside it
    pressKey("Escape");
    wait(1);
    tap("Reject");
    wait(1);
    EXPECT_FALSE(find("Accept"));
    screenshot("reconsider");
    tap("Reconsider");
    wait(1);
    // No log-in may have been sent yet, not even after the refusal was taken back. Only Accept
    // lets it go out.
    EXPECT_FALSE(log.has("/api/authenticate/"));
    tap("Accept");
    ASSERT_TRUE(waitForScene());
    screenshot("first scene");

    restart();
    launch();
    // Nothing is tapped on the way this time, so a second question about the terms would keep the
    // scene from coming.
    ASSERT_TRUE(waitForScene());
    EXPECT_FALSE(only<TermsOfServicePopUp>());
}

TEST_F(StartUp, AnalyticsHearOfThePlayerAndOfTheSession)
{
    enterWorld();
    const auto calls = Analytics::current().takeCalls();
    EXPECT_THAT(calls, Contains("SocialNetwork: fb_mobile_activate_app launch=1 level=0 fb_level=0"));
    EXPECT_THAT(calls, Contains("Firebase: logEvent event=game_open_balance launch=1 level=0"));
}

TEST_F(StartUp, NotificationsAreExplainedBeforeThePlayerIsAsked)
{
    enterWorld();
    // The close button is an answer too. Whoever asked goes on in the callback, so each way out
    // has to call it exactly once.
    for (const char* answer : {"Yes", "Later", "CloseButton"}) {
        int ended = 0;
        PushPermissionRoute::askInteractive(GameScene::activeScene(), [&] { ++ended; });
        ASSERT_TRUE(waitForButton(answer));
        tap(answer);
        EXPECT_TRUE(waitUntil([] { return !only<MessagePopUp>(); }));
        EXPECT_EQ(ended, 1) << answer;
    }
}

TEST_F(StartUp, WithoutAConnectionThePlayerMayTryAgain)
{
    launch();
    expectError("[ApiV2] authenticate no player returned");
    // Set before the terms are accepted, because that is what sends the log-in.
    backend.fail("/api/authenticate/", FaultKind::Drop);
    acceptTerms();
    for (int i = 0; i < 2; ++i) {
        ASSERT_TRUE(waitForButton("OK"));
        if (i == 0) screenshot("no connection");
        // The first OK meets a backend that still fails and brings the message back; the second
        // one finds it mended.
        if (i == 1) backend.mend("/api/authenticate/");
        tap("OK");
    }
    EXPECT_TRUE(waitForScene());
}

TEST_F(StartUp, ALogInStillReachesTheBackendWhenTheNextOneIsPlanned)
{
    enterWorld();
    expectError("[ApiV2] authenticate no player returned");
    backend.fail("/api/authenticate/", FaultKind::Drop);
    LoadGame::reloadGame();
    // The first log-in now stands at the message about the connection. The next one is planned
    // while it waits, and OK must still get the player through.
    ASSERT_TRUE(waitForButton("OK"));
    LoadGame::reloadGame(); // as when the progress was reset meanwhile
    backend.mend("/api/authenticate/");
    tap("OK");
    EXPECT_TRUE(waitForScene());
}

TEST_F(StartUp, AnOldGameAsksForAnUpdateAgainAndAgain)
{
    launch();
    // A version far above that of the game. It has to be set before the log-in, which doesn't go
    // out until the terms are accepted.
    backend.local().configure(JSONObject(R"({"oldestVersion": "99.0"})"));
    acceptTerms();
    for (int i = 0; i < 2; ++i) {
        ASSERT_TRUE(waitForButton("Update"));
        if (i == 0) screenshot("update");
        // Taken anew in each round: this dialog has to go, and the next round then needs another
        // one to come. Closing it is no way into the game.
        const auto popUp = only<MessagePopUp>();
        tap("CloseButton");
        EXPECT_TRUE(waitUntil([&] { return !popUp; }));
    }
    EXPECT_FALSE(as<ChooseLevelScene>(GameScene::activeScene()));
}

TEST_F(StartUp, TimeThatCantBeTrustedBringsANewLogIn)
{
    enterWorld();
    // Tells whether coming back from a pause has replaced the scene, and so whether there was a
    // new log-in. The clock is changed during the pause, so the game meets the new time when it
    // resumes.
    const auto pauseFor = [&](double seconds, int64_t clockChange = 0) {
        const auto before = GameScene::activeScene();
        FrameLoop::pause(true);
        later(seconds);
        if (clockChange) setTime(Clock::toLocal(Clock::utcMilliseconds() + clockChange));
        FrameLoop::pause(false);
        wait(2);
        EXPECT_TRUE(waitForScene());
        EXPECT_TRUE(BackendTime::isTimeValid());
        return before != GameScene::activeScene();
    };
    // The limit lies at five minutes: 299 seconds keep the scene and 301 replace it. A clock that
    // went back by an hour does so even after ten seconds.
    EXPECT_FALSE(pauseFor(299));
    EXPECT_TRUE(pauseFor(301));
    EXPECT_TRUE(pauseFor(10, -3'600'000));
}

TEST_F(StartUp, AClockThatIsSetWhileTheGameIsOpenBringsANewLogInUnlessTimeMayHavePassed)
{
    // A month is 2,592,000,000 milliseconds, more than 32 bits with a sign can hold, hence the
    // wide type.
    constexpr int64_t minute = 60'000, month = 30 * 24 * 60 * minute;
    enterWorld();
    struct Case {
        // change is what is done to the device's clock, passed is how far the backend's time
        // should have moved as a result.
        int64_t change, passed;
        bool logsIn;
    };
    // The cases build on each other, as each one starts from the clock that the one before has
    // left. A month forward from the right time could be time that really went by, so it is
    // believed; a step back of four minutes is small enough to be passed over.
    const Case cases[] = {
        {-month, 0, true},
        {month, 0, true}, // It is right again.
        {month, month, false},
        {-4 * minute, 0, false},
    };
    for (const Case& clock : cases) {
        SCOPED_TRACE(clock.change);
        const auto scene = GameScene::activeScene();
        const int64_t before = BackendTime::BackendNow().timestamp;
        setTime(Clock::toLocal(Clock::utcMilliseconds() + clock.change));
        wait(2);
        EXPECT_TRUE(waitForScene());
        EXPECT_EQ(scene != GameScene::activeScene(), clock.logsIn);
        // The minute allows for the waiting and a log-in in between, and is still less than the
        // four minutes that must not show in the last case.
        EXPECT_NEAR(BackendTime::BackendNow().timestamp - before, clock.passed, minute);
    }
}

TEST_F(StartUp, TheWorldOpensAMessageAndLogsInAgain)
{
    enterWorld();
    InWorkPopUp::create(GameScene::activeScene(), {});
    ASSERT_TRUE(waitForButton("OK"));
    screenshot("message");
    tap("OK");
    EXPECT_TRUE(waitUntil([] { return !only<MessagePopUp>(); }));

    const auto before = Api::Instance().currentPlayer();
    const Ref<GameScene> scene = GameScene::activeScene();
    LoadGame::reloadGame();
    EXPECT_TRUE(waitUntil([&] { return !scene; }));
    EXPECT_TRUE(waitForScene());
    // The log-in brings a new record of the same player: the objects differ, the ids agree.
    EXPECT_NE(Api::Instance().currentPlayer(), before);
    EXPECT_EQ(Api::Instance().currentPlayer()->fullId, before->fullId);
}

TEST_F(StartUp, ProgressIsResetOnlyWhenThePlayerSaysSo)
{
    enterWorld();
    // Asks for the current player at each call, because a reset puts another record in place of
    // the one from the start.
    const auto coins = [] { return Api::Instance().currentPlayer()->coreData->coins; };
    const int atFirst = coins();
    // Gives the old progress something that is still to be sent, which must survive a failed reset
    // and vanish with a successful one.
    ApiPendingActions::addAction(make<AddCoinsAction>(25));
    int refusals = 0;
    // Returns a second after the tap, which can be before the reset is settled, so the callers
    // wait for its outcome themselves.
    const auto reset = [&](const char* answer) {
        ResetProgressRoute::startResetProgressRoute(GameScene::activeScene(), [&] { ++refusals; }, false);
        ASSERT_TRUE(waitForButton(answer));
        tap(answer);
        wait(1);
    };
    reset("Keep it");
    EXPECT_EQ(refusals, 1);

    // A reset that can't reach the backend ends like a refusal: the callback runs again and the
    // coins stay, with the 25 among them. Giving up takes a while, hence the long limit.
    backend.fail("/api/reset-progress/", FaultKind::Drop);
    reset("Delete");
    EXPECT_TRUE(waitUntil([&] { return refusals == 2; }, 200));
    EXPECT_EQ(coins(), atFirst + 25);

    backend.mend("/api/reset-progress/");
    // Fetched just before the reset that succeeds, as the sign of success is that this very scene
    // goes away.
    const Ref<GameScene> scene = GameScene::activeScene();
    reset("Delete");
    EXPECT_TRUE(waitUntil([&] { return !scene; }));
    EXPECT_TRUE(waitForScene());
    EXPECT_EQ(coins(), atFirst) << "Nothing of the old progress was sent after it";
    // Success doesn't call the callback, so the count stays where the failure left it.
    EXPECT_EQ(refusals, 2);
}

TEST_F(StartUp, AResetWhoseAnswerIsLostLeavesThePlayerWhereHeWas)
{
    enterWorld(R"({"coreData": {"coins": 5000}})");
    // It is the answer that gets lost, so the game can't tell from the silence whether the backend
    // has done anything.
    line.strike({.loss = LineTrouble::Loss::Answer});
    const Ref<GameScene> scene = GameScene::activeScene();
    // With true the reset starts without a question, so there is no button to tap here. With
    // false, as in the test above, the player has to answer first.
    ResetProgressRoute::startResetProgressRoute(scene, {}, true);
    wait(1);
    ApiPendingActions::addAction(make<AddCoinsAction>(25));
    // Long enough for the lost answer to be dealt with and the coins to be sent.
    wait(60);
    EXPECT_TRUE(scene);
    EXPECT_EQ(Api::Instance().currentPlayer()->coreData->coins, 5025);
    // Game and backend must agree in the end: 5000 and the 25 added after the reset was asked for.
    EXPECT_EQ(backend.player().getObject("coreData").getInt("coins"), 5025);
}

TEST_F(StartUp, AfterAResetThePlayerBeginsOnTheMainIsland)
{
    enterWorld();
    MergeWorldsManager::Instance().secondWorldLoad();
    ASSERT_TRUE(waitUntil([] { return !LoadingScene::IsInteractiveLoadingActive(); }, 60));
    const Ref<GameScene> scene = GameScene::activeScene();
    // Makes sure that the reset starts away from the main island, or arriving there would prove
    // nothing.
    ASSERT_EQ(scene->sceneName(), "SecondLevelScene");
    ResetProgressRoute::startResetProgressRoute(scene, {}, true);
    ASSERT_TRUE(waitUntil([&] { return !scene; }));
    ASSERT_TRUE(waitForScene());
    EXPECT_EQ(GameScene::activeScene()->sceneName(), "ChooseLevelScene");
}

TEST_F(StartUp, ANewLogInLetsGoOfTheOldRecord)
{
    logIn();
    // A weak reference, so the test doesn't keep the old record alive itself. It expires once
    // nobody holds the record any more.
    const std::weak_ptr<Player> record = Api::Instance().currentPlayer().shared();
    logInAgain();
    EXPECT_TRUE(record.expired());
}

// ---- The order of loading -----------------------------------------------------------------------------------------

struct NoContext : ILoadingTaskContext {
    void setProgress(float) override { }
    void markAsDone(const LoadingRequirement&) override { }
    // Says that each requirement is met, so a task that is run for its description finds nothing
    // to wait for.
    bool isDone(const LoadingRequirement&) const override { return true; }
};

// Each task with its share of its parent's progress, in percent, and what is below it, down to the single managers.
std::string describe(const Own<ILoadingTaskV2>& task, double percent = 100, const std::string& indent = "\n")
{
    // Has to come before the id and the children are read. That is why the text below shows
    // ResourcesLoading under the fork of a [DelayedTask].
    if (task->taskId() == "[DelayedTask]") forget(task->execute(make<NoContext>())); // builds what it stands for
    std::string text = indent + fmt::format("{:.1f} ", percent) + task->taskId();
    if (task->taskId() == "ManagerLoading.EachTimeManagerInit") return text; // The table of managers lists these.
    // The indent starts with one character and grows by two a level, so it exceeds 10 five levels
    // down and the children are left out there. RichLabels is listed with its three parts under
    // the fork, but without them one level deeper in ApiAuth.
    const auto children = indent.size() > 10 ? std::vector<ChildLoadingTaskV2>() : task->getChildTasks();
    double sum = 0;
    // Shares are relative to each other and needn't add up to 100: three equal ones come out as
    // 33.3 each. If all of them are 0, they are printed as 0 instead of being divided by it.
    for (const auto& child : children) sum += child.taskPercents;
    for (const auto& child : children)
        text += describe(child.childTask, sum > 0 ? 100 * child.taskPercents / sum : 0, indent + "  ");
    return text;
}

TEST_F(StartUp, LoadsInThisOrder)
{
    launch();
    expectError("RichLabelsConfig is not loaded"); // nothing runs here
    expectError("Missing interstitials/");
    // Compares the whole tree as text, so a task that is added, renamed, moved or given another
    // share has to be changed here as well. Each number is a share of the task one level up, not
    // of the whole, and is rounded to one decimal.
    EXPECT_EQ(describe(InitialGameLoader::getInitialGameLoadingTask()), R"(
100.0 InitialGameLoader
  1.0 SkipFrame
  99.0 InitialGameLoader.FirstLoadingTasks
    8.8 PreConsentLoadingTasks
      33.3 PreConsentLoading.firstSteps
        20.0 initAnrDebugger
        20.0 configureRandom
        20.0 configureFrameRate
        20.0 initKeyValue
        20.0 VeltroSdk
      33.3 PreConsentLoading.userIdTasks
        25.0 initSecuredKeyValue
        25.0 initSound
        25.0 ApiPendingActions.init
        25.0 SessionManager.init
      33.3 PreConsentLoading.resourcesTasks
        100.0 TranslationLoading
          10.0 configureGameTranslation
          90.0 *** Fork/Veltro.Translations
    4.9 *** Fork/InitialGameLoader.getConsent
      100.0 InitialGameLoader.getConsent
        97.8 RewardedAds.init
        1.1 InitialGameLoader.checkConsent
          100.0 [WaitForAll]
        1.1 [Finish.MaxConsent]
    1.0 EnsureTermsRoute
    14.7 *** Fork/[DelayedTask]
      100.0 ResourcesLoading
        64.9 PrefabLoadingTask
        19.5 RichLabels
          33.3 loadConfig
          33.3 FallbackFontManager
          33.3 configureEmoji
        13.0 SerDialogHolder::loadDialogs
        1.3 finishResourcesLoading
        1.3 [Finish.ResourcesLoading]
    4.9 PostConsentLoading
      33.3 SocialLoading
        20.0 configureSocial
        20.0 initSocialSdk
        20.0 AppleLogIn
        20.0 checkIfLoggedIn
        20.0 [Finish.SocialLoading]
      33.3 AnalyticsLoading
        7.7 [WaitForAll]
          50.0 +++ [WaitFor.MaxConsent]
          50.0 +++ [WaitFor.SocialLoading]
        7.7 Log
        7.7 Facebook
        7.7 DevToDevPush
        7.7 DevToDev
        7.7 Adjust
        7.7 ByteBrew
        7.7 EngineAnalytics
        7.7 Firebase
        7.7 Statistics2
        7.7 initFirstSession
        7.7 logOpenGame
        7.7 [Finish.Analytics]
      33.3 onEssentialsLoaded
    1.0 +++ [WaitFor.SocialLoading]
    1.0 +++ [WaitFor.Analytics]
    63.7 ApiAuth
      1.0 start
      19.6 ApiAuth.MainLoadingTask
        50.0 ApiAuth.ServerConnectionTasks
          1.6 InitApi
          16.1 empty
          80.6 PerformApiAuth
          1.6 [Finish.BackendLoading]
        50.0 ResourcesLoading
          64.9 PrefabLoadingTask
          19.5 RichLabels
          13.0 SerDialogHolder::loadDialogs
          1.3 finishResourcesLoading
          1.3 [Finish.ResourcesLoading]
      1.0 [WaitForAll]
        50.0 +++ [WaitFor.Veltro.Translations]
        50.0 +++ [WaitFor.ResourcesLoading]
      9.8 ManagerLoading
        16.7 ManagerLoading.onlyOnceEarly
          25.0 PriceListManager
          25.0 SubscriptionsCoreManager
          25.0 ProductId
          25.0 TrellisLoading
        16.7 ManagerLoading.trellisEarlyLoading
          50.0 TrellisLoading
          50.0 RewardedVideoManager.loading
        16.7 ManagerLoading.EachTimeManagerInit
        16.7 ManagerLoading.trellisLateLoading
          100.0 InterstitialVideoManager.loading
        16.7 ManagerLoading.onlyOnceLate
          100.0 PushNotificationLoading
        16.7 markManagersAsLoaded
      9.8 *** Fork/waitForStore
        100.0 waitForStore
      58.8 FirstSceneTask
      0.0 finishLoading)");
}

}
}
