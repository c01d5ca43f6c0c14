#include "data/time/backend_time.h"
#include "kit/game_test.h"

namespace quarrytide {

// The device's clock is a minute ahead of the backend's, in a zone two hours ahead of UTC.
struct BackendTimes : GameTest {
    BackendTimes()
    {
        setTimeZone("Europe/Berlin");
        *BackendClock::current = {.backendTimeToDeviceTime = 60'000, .isTimeValid = true};
    }
    static BackendTime device(int64_t time) { return {TimeMode::DeviceTime, time}; }
    static BackendTime backend(int64_t time) { return {TimeMode::BackendTime, time}; }
};

TEST_F(BackendTimes, CompareMomentsOfBothClocks)
{
    EXPECT_EQ(device(160'000), backend(100'000));
    EXPECT_LT(device(160'000), backend(100'001));
    EXPECT_EQ(device(160'000).timeSince(backend(40'000)), 60'000);
    EXPECT_EQ((device(160'000) + 5'000).timestamp, 105'000);
    EXPECT_EQ(device(0), BackendTime::Unknown);
    EXPECT_EQ((BackendTime::Unknown - 5'000).timestamp, 0);
    EXPECT_FALSE(BackendTimeExtensions::inRange(backend(5), backend(5), backend(9)));

    const int64_t day = 86'400'000;
    EXPECT_EQ(BackendTimeExtensions::getDaysSince(backend(day * 19 / 10 + 1), backend(1)), 1);
    EXPECT_EQ(BackendTimeExtensions::getDaysSince(backend(1), backend(day * 19 / 10 + 1)), -1);

    BackendClock::current->isTimeValid = false;
    expectError("[BackendTime] Reading time when it is invalid");
    EXPECT_EQ(device(160'000).asBackendTime(), 100'000);
}

TEST_F(BackendTimes, FollowTheDevicesCalendar)
{
    const auto at = [](int month, int day, int hour, int minute = 0, int millisecond = 0) {
        return BackendTime::createFromDeviceTime(
            {.year = 2024, .month = month, .day = day, .hour = hour, .minute = minute, .millisecond = millisecond});
    };
    const BackendTime wednesday = at(5, 15, 23, 30);
    EXPECT_TRUE(BackendTime::isSameDeviceDay(wednesday, at(5, 15, 0)));
    EXPECT_FALSE(BackendTime::isSameDeviceDay(wednesday, wednesday + 30 * 60'000));
    EXPECT_FALSE(BackendTime::isSameDeviceDay(wednesday, BackendTime::Unknown));
    EXPECT_EQ(BackendTimeExtensions::getDayStartTime(wednesday), at(5, 15, 0, 0, 10));
    EXPECT_EQ(BackendTimeExtensions::getDayTime(wednesday, 10, 0), at(5, 15, 10));
    EXPECT_EQ(BackendTimeExtensions::pastDayOfWeekTime(wednesday, 3), wednesday);
    EXPECT_EQ(BackendTimeExtensions::pastDayOfWeekTime(wednesday, 6), at(5, 11, 23, 30));
    EXPECT_EQ(BackendTimeExtensions::pastDayOfWeekTime(at(4, 2, 12), 6), at(3, 30, 12)); // across the change of clocks
    EXPECT_EQ(BackendTime::deviceNextDayTime(), at(5, 16, 0));
}

}
