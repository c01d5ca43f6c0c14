/*
 * Plans notifications through PushNotificationsManager and reads from Notifications::scheduled how
 * many seconds from now they will come. Plans are stored and must outlast a restart, follow two
 * clocks, wait for the player's permission and be replaced only after they were cancelled or fell
 * due. start() sets up a whole run with storage, clocks, bridge and providers, and startAgain()
 * stands for the next launch. The last test covers vibrations, which need none of this.
 */
#include "app/desk_services.h"
#include "backend/config/game_config.h"
#include "data/storage/key_value_reader.h"
#include "data/storage/secured_key_value.h"
#include "data/time/backend_time_manager.h"
#include "data/time/time_utils.h"
#include "engine/device/device_info.h"
#include "engine/device/haptics.h"
#include "engine/device/notifications.h"
#include "kit/game_test.h"
#include "services/bridge/sdk_callbacks.h"
#include "services/bridge/vibrations_manager.h"
#include "services/game_hooks.h"
#include "services/pushes/push_notifications.h"
#include "services/pushes/push_notifications_manager.h"
#include "shell/routes/push_permission_route.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;
using testing::SizeIs;

struct PlannedNotifications : GameTest {
    PlannedNotifications() { start(); }

    void start(bool allowed = true)
    {
        useDeskServices();
        // An empty token means that the player does not allow notifications. It has to be cleared
        // before the providers start below.
        if (!allowed) Notifications::current().token = "";
        KeyValue::setPrefix(GameConfig::GameId);
        SecuredKeyValue::init("device");
        BackendTimeManager::start();
        // The backend's clock is set five seconds behind the device's, so a plan that mixed up the
        // two would miss its expected time by five seconds.
        BackendTimeManager::Instance()->setBackendTime(Clock::utcMilliseconds() - 5000);
        VeltroSdk::init();
        SdkCallbacks::init();
        const auto ready = PushNotifications::initWithOffline(
            make<PushNotificationsProviderDevToDev>(false), make<OfflinePushNotificationProviderAndroid>());
        // The providers need some frames to get ready, and the tests may only plan after that.
        step(10);
        EXPECT_TRUE(ready.done());
    }
    void startAgain(bool allowed = true)
    {
        restart();
        start(allowed);
    }
    // When the notifications of a kind will come, in seconds from now.
    static std::vector<int> planned(const std::string& pushId)
    {
        std::vector<int> times;
        for (const auto& [id, notification] : Notifications::current().scheduled)
            if (notification.group == pushId) {
                // The planned time is local and is turned back to UTC before the difference is
                // taken. Rounding to whole seconds swallows the small rest.
                const auto wait = static_cast<double>(Clock::toUtc(notification.time) - Clock::utcMilliseconds());
                times.push_back(static_cast<int>(std::lround(wait / 1000)));
            }
        return times;
    }
    // Takes the time by the backend's clock. With the default info a notification comes 300
    // seconds after the given time, so 60 is expected as 360 and 600 as 900.
    static void planIn(
        const std::string& pushId, int seconds, const PushInfo& info = NotificationsInfoHolder::builderFinished)
    {
        PushNotificationsManager::scheduleSimpleNotification(pushId, BackendTime::BackendNow() + seconds * 1000, info);
    }
};

constexpr int day = 86'400;

TEST_F(PlannedNotifications, RemindOfTheGameAfterEachLaunch)
{
    // The launch reads these two times from the hooks, so they must be set before it.
    GameHooks::current->energyLotteryTime = [] { return BackendTime::Now() + 600'000; };
    GameHooks::current->marketRefreshTime = [] { return BackendTime::Now() + 900'000; };
    PushNotificationsManager::scheduleNotificationsOnAppLaunch();
    EXPECT_THAT(planned("day0"), ElementsAre(8 * 3600));
    EXPECT_THAT(planned("day1"), ElementsAre(day, 2 * day));
    EXPECT_THAT(planned("day4"), ElementsAre(4 * day, 6 * day));
    EXPECT_THAT(planned("day10"), ElementsAre(10 * day, 14 * day, 18 * day, 22 * day));
    EXPECT_THAT(planned("day30"), SizeIs(16));
    // Sixteen reminders from day 30 to day 90 fit steps of four days, as for day10: 30 + 15 * 4 =
    // 90.
    EXPECT_EQ(planned("day30").back(), 90 * day);
    EXPECT_THAT(planned("energyLottery"), ElementsAre(600)) << "at its time";
    EXPECT_THAT(planned("freeChest"), ElementsAre(900 + 300)) << "five minutes later";

    later(3600);
    startAgain();
    // The stored plans keep their moment, so an hour later they are an hour closer. A new launch
    // then replaces them instead of adding to them, and day30 still has sixteen.
    EXPECT_THAT(planned("day1"), ElementsAre(day - 3600, 2 * day - 3600));
    PushNotificationsManager::scheduleNotificationsOnAppLaunch();
    EXPECT_THAT(planned("day1"), ElementsAre(day, 2 * day)) << "counted anew";
    EXPECT_THAT(planned("day30"), SizeIs(16));
}

TEST_F(PlannedNotifications, MoveOnlyWhenCancelledFirst)
{
    planIn("builderFree", 600);
    // The earlier time is ignored because a plan already exists: the result is 600 + 300, not 60 +
    // 300.
    planIn("builderFree", 60);
    EXPECT_THAT(planned("builderFree"), ElementsAre(900));
    startAgain();
    // The plan is still known in the next run and would go on blocking new ones until it is
    // cancelled.
    EXPECT_TRUE(PushNotificationsManager::isScheduled("builderFree"));
    PushNotificationsManager::cancelNotification("builderFree");
    EXPECT_FALSE(PushNotificationsManager::isScheduled("builderFree"));
    planIn("builderFree", 60);
    EXPECT_THAT(planned("builderFree"), ElementsAre(360));
}

// The fortune wheel and the tournament never cancel theirs. One that has fallen due must neither be the last, nor count
// as planned when the player comes back a day later.
TEST_F(PlannedNotifications, ComeAgainAfterTheyFellDue)
{
    // Its time has passed, but with the 300 seconds added it still has 10 to go, so it counts as
    // planned. The wait of 12 seconds takes it past its moment.
    planIn("fortuneWheel", -290);
    EXPECT_TRUE(PushNotificationsManager::isScheduled("fortuneWheel"));
    wait(12);
    EXPECT_FALSE(PushNotificationsManager::isScheduled("fortuneWheel"));

    planIn("fortuneWheel", 60);
    restart();
    // The plan was due after 360 seconds, long before the player returns. It must have been given
    // up by then, or the next one would be refused.
    later(day);
    start();
    EXPECT_FALSE(PushNotificationsManager::isScheduled("fortuneWheel"));
    planIn("fortuneWheel", 60);
    EXPECT_THAT(planned("fortuneWheel"), ElementsAre(360));
}

TEST_F(PlannedNotifications, AreDroppedWhenTheirTimeHasPassed)
{
    // One second too late even with the 300 added: -301 + 300 = -1. It is not planned, and it does
    // not stand in the way of the next plan.
    planIn("builderFree", -301);
    EXPECT_FALSE(PushNotificationsManager::isScheduled("builderFree"));
    planIn("builderFree", 60);
    EXPECT_THAT(planned("builderFree"), ElementsAre(360));
}

// The backend's clock tells when something ends, the device's when it shows a notification.
TEST_F(PlannedNotifications, FollowTheDevicesClock)
{
    const auto end = BackendTime::BackendNow() + 600'000;
    // The device's date moves away while the backend is set to 600 seconds before the end. The
    // notification must come 900 seconds from the device's new time, whatever the date says.
    setTime({.year = 2024, .month = 5, .day = 20});
    BackendTimeManager::Instance()->setBackendTime((end - 600'000).timestamp);
    PushNotificationsManager::scheduleSimpleNotification("builderFree", end, NotificationsInfoHolder::builderFinished);
    EXPECT_THAT(planned("builderFree"), ElementsAre(900));
}

TEST_F(PlannedNotifications, WaitForThePlayersPermission)
{
    planIn("builderFree", 600);
    // The plan made with permission is still known in a run without it. There a new plan is not
    // made, and cancelling leaves the old one in place.
    startAgain(false);
    EXPECT_TRUE(PushNotificationsManager::isScheduled("builderFree"));
    planIn("orderFinished", 600);
    PushNotificationsManager::cancelNotification("builderFree");
    EXPECT_THAT(planned("orderFinished"), IsEmpty());
    EXPECT_THAT(planned("builderFree"), SizeIs(1));

    startAgain();
    // The refused plan was not noted as existing, so it can be made once permission is back.
    planIn("orderFinished", 600);
    EXPECT_THAT(planned("orderFinished"), ElementsAre(900));
}

TEST_F(PlannedNotifications, TellWithWhichOneTheGameWasOpened)
{
    EXPECT_FALSE(PushNotifications::openedFromPush().value());
    const auto openWith = [&](const std::string& data) {
        // Sets the notification that opened the game, with 17 as its id, and starts the pushes
        // again so that they read it.
        Notifications::current().openedGame = {17, {"Title", "Text", "energyLottery", data}};
        (void)PushNotifications::initWithOffline({}, {}); // a new log-in
    };
    // Without a variant in its data the notification is not reported as the one that opened the
    // game.
    openWith(R"({"category":"energyLottery"})");
    EXPECT_FALSE(PushNotifications::openedFromPush().value());
    openWith(R"({"category":"energyLottery","variant":"v1"})");
    const auto opened = PushNotifications::openedFromPush().value();
    // Joins category, variant and id, so that one comparison checks all three.
    EXPECT_EQ(opened->pushId.pushCategory + opened->text.variantId + opened->systemId, "energyLotteryv117");
}

TEST_F(PlannedNotifications, ComeWithinSecondsInDebugMode)
{
    // Set together with the switch below. The 600 seconds are then ignored, and the plans come
    // three seconds apart, at 3 and 6.
    DeviceInfo::current().debugBuild = true;
    GameTestSwitch::writeInt("push.debug", 1);
    planIn("builderFree", 600);
    planIn("orderFinished", 600);
    EXPECT_THAT(planned("builderFree"), ElementsAre(3));
    EXPECT_THAT(planned("orderFinished"), ElementsAre(6));
}

TEST_F(PlannedNotifications, LeaveNoTokenInTheLog)
{
    // The token must be in place before the provider starts, as the start is what writes the log
    // line checked below.
    Notifications::current().token = "a-very-secret-token";
    make<PushNotificationsProviderDevToDev>(false)->init();
    step(10);
    EXPECT_TRUE(log.has("DevToDev push token: True/"));
    EXPECT_FALSE(log.has("very-secret"));
}

using VibrationEffects = GameTest;

TEST_F(VibrationEffects, AreSparing)
{
    const auto played = [] { return Haptics::current().takeCalls(); };
    // The 100 is the shortest gap in milliseconds between two effects of the same kind. The second
    // LightImpact comes after 50 and is dropped, while Selection is counted by itself. The one
    // after 120 plays again.
    VibrationsManager::playVibration(VibrationType::LightImpact, 100);
    later(0.05);
    VibrationsManager::playVibration(VibrationType::LightImpact, 100);
    VibrationsManager::playVibration(VibrationType::Selection, 100);
    EXPECT_THAT(played(), ElementsAre("LightImpact", "Selection"));
    later(0.07);
    VibrationsManager::playVibration(VibrationType::LightImpact, 100);
    EXPECT_THAT(played(), ElementsAre("LightImpact"));
    // The last effect now lies years in the future. A negative gap must not silence the effects
    // until the clock has caught up.
    setTime({.year = 2020}); // the player has set the clock back
    VibrationsManager::playVibration(VibrationType::LightImpact, 100);
    EXPECT_THAT(played(), ElementsAre("LightImpact"));

    VibrationsManager::setVibrationsEnabled(false);
    VibrationsManager::playVibration(VibrationType::Success);
    EXPECT_THAT(played(), IsEmpty());
    // The choice is stored and still holds in the next run.
    restart();
    EXPECT_FALSE(VibrationsManager::vibrationsEnabled());
}

}
}
