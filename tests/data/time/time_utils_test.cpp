#include "data/time/time_utils.h"
#include "kit/game_test.h"

namespace quarrytide {

using TimeUtilsTest = GameTest;

TEST_F(TimeUtilsTest, DatesAreLocal)
{
    setTimeZone("UTC+5"); // five hours west
    EXPECT_EQ(TimeUtilsMS::getDateString(0), "1969-12-31");
    EXPECT_EQ(TimeUtilsMS::getDateAndTimeString(TimeUtilsMS::hours(5)), "1970-01-01 00:00:00");
    EXPECT_EQ(TimeUtilsMS::timestampToDateTime(-1).year, 1969);
    const int64_t now = TimeUtilsMS::DeviceNow();
    EXPECT_EQ(TimeUtilsMS::getTime(TimeUtilsMS::getLocalTime(now)), now);
    *TimeUtilsMS::debugAdjustTime += 60000;
    EXPECT_EQ(TimeUtilsMS::DeviceNow(), now + 60000);
}

}
