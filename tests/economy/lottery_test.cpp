/*
 * Tests the energy lottery's opening windows, its stored claims and its reminders, all in device
 * time. Until the first claim of a day the windows start one second after 0, 6, 12 and 18 o'clock
 * and last two hours; after a claim they count from the claim instead. beginAt() has to come
 * first, since it sets the clock, logs in and clears what the login left behind, and goTo() then
 * moves time forward.
 */
#include "backend/player/api.h"
#include "economy/lottery/energy_lottery_manager.h"
#include "engine/device/notifications.h"
#include "kit/play_test.h"
#include "services/pushes/push_notifications_manager.h"

#include <fmt/format.h>

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Lottery : PlayTest {
    static constexpr auto saveAction = "economics.energy-lottery.save-action";

    static EnergyLotteryManager& lottery() { return EnergyLotteryManager::Instance(); }

    // The device is two hours ahead of UTC.
    void beginAt(int hour, int minute, int tutorialRuns = 2)
    {
        setTimeZone("Europe/Berlin");
        setTime({2024, 5, 15, hour, minute});
        logIn(fmt::format(R"({{"mergeData": {{"tutorialStatuses": {{"completedTutorials":
            [{{"tutorialId": "Free-energy", "timesCompleted": {}}}]}}}}}})",
            tutorialRuns));
        // Brings the status up to date, then drops the reminder and the queued actions, so that
        // the tests see just what they cause themselves.
        lottery().refreshEventStatus("main", true);
        PushNotificationsManager::cancelNotification("energyLottery");
        takeActions();
    }
    // The target has to lie ahead of the present. Milliseconds are divided as a double, so a
    // fraction of a second isn't lost.
    void goTo(int hour, int minute, int day = 15)
    {
        const int64_t target = Clock::toUtc({2024, 5, day, hour, minute});
        later(static_cast<double>(target - Clock::utcMilliseconds()) / 1000);
    }
    static std::string clockOf(BackendTime time)
    {
        const LocalTime local = time.toDeviceDate();
        return fmt::format("{:02}:{:02}:{:02}", local.hour, local.minute, local.second);
    }
    static std::vector<int> reminderHours()
    {
        std::vector<int> hours;
        for (const auto& [id, notification] : Notifications::current().scheduled)
            if (notification.group == "energyLottery") hours.push_back(notification.time.hour);
        return hours;
    }
    // timeToNextReclaim() gives the start of the current window while it is open, which is a
    // moment in the past, and otherwise the start of the next one.
    static std::string window()
    {
        return (lottery().isRewardActive("main") ? "open since " : "opens at ")
            + clockOf(lottery().timeToNextReclaim("main"));
    }
};

TEST_F(Lottery, WindowsFollowTheDayUntilTheFirstClaim)
{
    beginAt(7, 30);
    EXPECT_EQ(window(), "open since 06:00:01");
    goTo(8, 0);
    EXPECT_EQ(window(), "open since 06:00:01");
    // The window that began at 06:00:01 would end at 08:00:01. Half a second before that it
    // already counts as closed.
    later(0.5);
    EXPECT_EQ(window(), "opens at 12:00:01") << "Less than a second is left";
    goTo(19, 0);
    EXPECT_EQ(window(), "open since 18:00:01");
}

TEST_F(Lottery, WindowsFollowTheLastClaim)
{
    beginAt(7, 0);
    goTo(7, 30);
    // The next window opens four hours after the claim, at 11:30, and closes at 13:30. Missed, it
    // is followed by another four hours later, at 17:30.
    lottery().collectReward("main", 3, 70);
    EXPECT_EQ(window(), "opens at 11:30:00");
    goTo(13, 29);
    EXPECT_EQ(window(), "open since 11:30:00");
    goTo(13, 45);
    EXPECT_EQ(window(), "opens at 17:30:00");
}

TEST_F(Lottery, AClaimIsStoredUntilTheNextDay)
{
    beginAt(21, 0);
    goTo(22, 0);
    lottery().collectReward("main", 3, 70);
    const auto stored = [](const LocalTime& time) { return BackendTime::createFromDeviceTime(time).asBackendTime(); };
    // The first letter of the prizes key is the Cyrillic one written as an escape, not a Latin
    // "c". Typed in Latin, the key would no longer match.
    EXPECT_THAT(takeActions(),
        ElementsAre(fmt::format(R"({} {{"lotteryStatuses": [{{"eventStartDate": {}, "lastRewardCollectTime": {},
            "\u0441ollectedPrizesData": [{{"id": 3, "rewardAmount": 70}}], "tableId": "main"}}]}})",
            saveAction, stored({2024, 5, 15, 0, 0, 1}), stored({2024, 5, 15, 22, 0}))));
    // Four hours after the claim would be 02:00, but the new day starts its own windows at
    // 00:00:01.
    EXPECT_THAT(reminderHours(), ElementsAre(0)) << "At midnight, not at two";

    restart();
    logIn();
    EXPECT_EQ(lottery().getClaimedAmount("main"), 1);

    // The first update on the new day clears the claim and saves that once.
    goTo(0, 1, 16);
    takeActions();
    Api::Instance().notifyPlayerUpdated();
    EXPECT_THAT(takeActions(), testing::Contains(saveAction).Times(1));
    EXPECT_THAT(lottery().getCollectedData("main"), IsEmpty());
    EXPECT_EQ(window(), "open since 00:00:01");
}

TEST_F(Lottery, RemindsOfItsNextWindowAtEachLaunch)
{
    beginAt(9, 0);
    // beginAt() has cancelled the reminder, so the one found here was set by the new launch.
    restart();
    logIn();
    EXPECT_THAT(reminderHours(), ElementsAre(12));
}

TEST_F(Lottery, RunsOnTheMainTableOnly)
{
    beginAt(7, 30);
    EXPECT_TRUE(lottery().availableOnTable("main"));
    EXPECT_FALSE(lottery().availableOnTable("second"));

    // Asking about the other table must not create a status for it.
    lottery().getClaimedAmount("second");
    Api::Instance().notifyPlayerUpdated();
    deliverActions();
    ASSERT_EQ(lottery().lotteryStatuses()->size(), 1u);
    EXPECT_EQ(lottery().lotteryStatuses()->front()->tableId, "main");
}

TEST_F(Lottery, NeedsTwoRunsOfTheTutorial)
{
    beginAt(7, 30, 1);
    EXPECT_FALSE(lottery().availableOnTable("main"));
}

TEST_F(Lottery, CanBeSwitchedOffFromAfar)
{
    expectError("[Remote config] Missing");
    // Configured before beginAt() logs in, so the switch is already there when the lottery is
    // first refreshed.
    backend.local().configure(JSONObject(R"({"remoteConfig": {"entries": [
        {"key": "energyLottery", "configLines": [{"key": "disableLottery", "dataType": 1, "intValue": 1}]}]}})"));
    beginAt(7, 30);
    EXPECT_FALSE(lottery().availableOnTable("main"));
}

}
}
