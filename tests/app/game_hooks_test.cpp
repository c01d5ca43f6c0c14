/*
 * Checks that a launch at nine o'clock, by a player who has completed the Free-energy tutorial,
 * schedules both the energyLottery and the freeChest reminder.
 */
#include "kit/play_test.h"
#include "services/pushes/push_notifications_manager.h"

namespace quarrytide {
namespace {

using GameHooksTest = PlayTest;

TEST_F(GameHooksTest, ALaunchRemindsOfTheLotteryAndOfTheMarket)
{
    setTime({2024, 5, 15, 9});
    logIn(R"({"mergeData": {"tutorialStatuses": {"completedTutorials":
        [{"tutorialId": "Free-energy", "timesCompleted": 2}]}}})");
    for (const char* pushId : {"energyLottery", "freeChest"})
        EXPECT_TRUE(PushNotificationsManager::isScheduled(pushId)) << pushId;
}

}
}
