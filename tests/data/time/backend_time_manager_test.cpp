#include "data/time/backend_time_manager.h"
#include "data/time/time_utils.h"
#include "kit/game_test.h"

namespace quarrytide {
namespace {

struct BackendClockTest : GameTest {
    BackendTimeManager& manager = (BackendTimeManager::start(), *BackendTimeManager::Instance());

    void pauseFor(double seconds)
    {
        FrameLoop::pause(true);
        later(seconds);
        FrameLoop::pause(false);
    }
};

TEST_F(BackendClockTest, TrustsTimeOnlyAfterTheBackendHasAnswered)
{
    EXPECT_FALSE(BackendTime::isTimeValid());
    GlobalSubjectContext context;
    bool validWhenTold = false;
    manager.isBackendTimeUpdateRequired.subscribe(&context, [&] { validWhenTold = BackendTime::isTimeValid(); }, true);
    manager.setBackendTime(BackendTime::Now().timestamp - 60'000);
    EXPECT_TRUE(BackendTime::isTimeValid());
    EXPECT_EQ(BackendTime::Now().asBackendTime(), BackendTime::Now().timestamp - 60'000);
    EXPECT_TRUE(validWhenTold);
}

TEST_F(BackendClockTest, JudgesPausesByTheirLength)
{
    struct Case {
        double seconds;
        bool stillValid;
    };
    for (const Case& pause : {Case{299, true}, {300, true}, {301, false}, {-3600, false}}) {
        manager.setBackendTime(BackendTime::Now().timestamp);
        pauseFor(pause.seconds);
        EXPECT_EQ(BackendTime::isTimeValid(), pause.stillValid) << pause.seconds;
    }
}

TEST_F(BackendClockTest, NoticesAClockThatIsPutRightButNotADevelopersShift)
{
    const int64_t day = TimeUtilsMS::days(1), started = BackendTime::Now().timestamp;
    manager.setBackendTime(started + day); // The device's clock has been set back.
    step();
    *TimeUtilsMS::debugAdjustTime += day;
    step();
    EXPECT_TRUE(BackendTime::isTimeValid());
    EXPECT_NEAR(BackendTime::BackendNow().timestamp - started, 2 * day, 1000);

    setTime(Clock::toLocal(Clock::utcMilliseconds() + day));
    step();
    EXPECT_FALSE(BackendTime::isTimeValid());
    EXPECT_NEAR(TimeUtilsMS::DeviceNow() - manager.backendTimeToDeviceTime.value() - started, 2 * day, 1000);
}

TEST_F(BackendClockTest, LeavesOutPausesThatTheGameCausesItself)
{
    manager.setBackendTime(BackendTime::Now().timestamp);
    BackendTimeManager::pauseTimeChecks();
    pauseFor(900);
    BackendTimeManager::resumeTimeChecks();
    EXPECT_TRUE(BackendTime::isTimeValid());
    EXPECT_TRUE(log.has("skipping time check"));
    expectError("Wrong time resume");
    BackendTimeManager::resumeTimeChecks();
}

TEST_F(BackendClockTest, EndsAManualMarkWithTheNextGoodPause)
{
    manager.setBackendTime(BackendTime::Now().timestamp);
    manager.markTimeAsInvalid();
    EXPECT_FALSE(BackendTime::isTimeValid());
    pauseFor(1);
    EXPECT_TRUE(BackendTime::isTimeValid());
}

}
}
