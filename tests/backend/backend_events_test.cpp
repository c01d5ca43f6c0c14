/*
 * Feeds events written as JSON to the shared manager and checks which ones it keeps, when they are
 * active and how they are written back. The manager is a singleton whose list is replaced by each
 * update, so the steps of the first test build on one another.
 */
#include "backend/spare/backend_events_manager.h"
#include "kit/game_test.h"

namespace quarrytide {

namespace {

struct BackendEvents : GameTest {
    static BackendEventData eventOf(const char* json) { return JSONObject(json).read<BackendEventData>(); }
};

TEST_F(BackendEvents, RunOnTheDevicesClockFromTheirStartUntilJustBeforeTheirEnd)
{
    auto& manager = BackendEventsManager::Instance();
    constexpr int64_t serverTime = 900, localTime = 1000;
    manager.updateActiveEvents(
        {eventOf(R"({"id":7,"type":"race","startDate":500,"duration":50})"), eventOf(R"({"id":8})")}, serverTime,
        localTime);
    EXPECT_THAT(manager.getActiveEventsTypes(), testing::ElementsAre("race")) << "an event needs a type";

    const BackendEventData* race = manager.getActiveEventByType("race");
    EXPECT_EQ(BackendEventData::getEventId(race), 7);
    // The device is 100 ahead of the server (1000 - 900), so the start moves from 500 to 600. The
    // end, 600 + 50, is the first moment that no longer counts.
    for (const auto& [time, isActive] : {std::pair{599, false}, {600, true}, {649, true}, {650, false}})
        EXPECT_EQ(BackendEventData::isActive(race, time), isActive) << time;

    // Adding the 100 a second time would give 700.
    manager.updateActiveEvents({*race}, serverTime, localTime);
    EXPECT_EQ(manager.getActiveEventByType("race")->startDate, 600) << "an event is converted only once";

    manager.updateActiveEvents({}, serverTime, localTime);
    EXPECT_EQ(manager.getActiveEventByType("race"), nullptr);
}

TEST_F(BackendEvents, LeaveOutWhatIsNotSetWhenWritten)
{
    const JSONObject written = eventOf(R"({"type":"race"})").toJSON();
    EXPECT_FALSE(written.hasKey("id") || written.hasKey("startDate"));
    EXPECT_TRUE(written.hasKey("localTime"));
}

}

}
