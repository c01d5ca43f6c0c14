/*
 * Plays a visit with the clock set wrong, then visits with the clock right again, and looks at the
 * moments in the backend's record. Moments written during the wrong visit must not lie so far
 * ahead that something stays locked, nor keep the daily things from being renewed. Each visit
 * delivers its actions before waits() reads the record.
 */
#include "data/time/backend_time.h"
#include "kit/board_test.h"
#include "kit/saved_game.h"
#include "kit/scripted_player/scripted_player.h"

namespace quarrytide {
namespace {

constexpr int64_t minute = 60'000, hour = 60 * minute, day = 24 * hour, year = 365 * day;

struct WrongVisit {
    const char* player;
    int64_t wrongBy;
};

// GoogleTest finds this function by its name and uses it for the parameter in its messages, as in
// "early player, 43200 minutes" for 30 days.
void PrintTo(const WrongVisit& visit, std::ostream* out)
{
    *out << visit.player << " player, " << visit.wrongBy / minute << " minutes";
}

// Players whose machine shows a wrong time during one visit.
struct WrongClock : BoardTest, testing::WithParamInterface<WrongVisit> {
    ScriptedPlayer player{*this};

    void visitAfter(int64_t milliseconds)
    {
        restart();
        setTime(Clock::toLocal(Clock::utcMilliseconds() + milliseconds));
        launch();
        ASSERT_TRUE(waitForScene());
        // The gestures are counted over the player's whole life, so the limit of about 50 for one
        // visit is measured from here.
        const int before = player.hand.gestures;
        player.playVisit([&] { return player.hand.gestures > before + 50; });
        deliverActions();
    }

    // The record's moments by their names, as the time until then.
    using Waits = std::multimap<std::string, int64_t>;
    Waits waits()
    {
        Waits found;
        add(found, "", backend.player());
        return found;
    }

private:
    // Entries of an array go under the array's own name and members of an object under their key.
    // Names therefore repeat, which is why Waits is a multimap. A moment in the past gives a
    // negative wait.
    static void add(Waits& found, std::string_view name, const JSONType& value)
    {
        // Forty years of 365 days are 1,261,440,000,000 ms, which counted from 1970 ends in late
        // December 2009.
        constexpr int64_t before2010 = 40 * year; // No other number is as large as a moment.
        if (value.isArray())
            for (const JSONType& entry : value.toArray()) add(found, name, entry);
        else if (value.isObject())
            for (const auto& [key, entry] : value.toObject().root()) add(found, key, entry);
        else if (!value.isString() && value.getLong() > before2010)
            found.emplace(name, value.getLong() - BackendTime::BackendNow().timestamp);
    }
};

TEST_P(WrongClock, LocksNothingAndStopsNoDay)
{
    expectError("null SpecialMergeOffer"); // A restart forgets this offer, and says so.
    SavedGame::enter(*this, GetParam().player);
    const int64_t wrongBy = GetParam().wrongBy;
    // The second step takes the error back. With 30 days, the clock goes on by 30 days and 3
    // hours, then back by 30 days less a minute, which leaves 3 hours and a minute of true time.
    for (const int64_t later : {wrongBy + 3 * hour, minute - wrongBy, 3 * hour}) {
        visitAfter(later);
        for (const auto& [name, wait] : waits()) EXPECT_LE(wait, 2 * day) << name << ", the longest are sales";
    }
    // After a whole day the daily things are due again, so their moments must be less than an hour
    // old, not left over from earlier visits.
    visitAfter(day);
    for (const auto& [name, wait] : waits()) {
        if (name == "lastDailyBonus" || name == "lastPurchasesRefresh" || name == "lastVideoResetTime")
            EXPECT_GT(wait, -hour) << name;
        if (name == "timeToRefresh") EXPECT_GT(wait, 0) << "The objectives are today's";
        if (name == "lastRespawn") EXPECT_LT(wait, day) << "Fields, sites, chests and heroes";
    }
}

INSTANTIATE_TEST_SUITE_P(Players, WrongClock,
    testing::Values(WrongVisit{"early", 30 * day}, WrongVisit{"late", 2 * year}, WrongVisit{"early", -2 * year},
        WrongVisit{"middle", -30 * day}));

}
}
