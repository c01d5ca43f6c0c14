/*
 * Tests which time the backend gives a player while the machine's clock jumps forward, back, or
 * both. The fixture plays the game's part: a log-in stores how far the player's time is from the
 * clock, and later actions are stamped with the clock plus that distance. The tests move the
 * clock, log in, and compare the player's time or what was counted. A player's time should not go
 * back when the clock does, but go on from the last time known; a reset or a change of player
 * starts afresh.
 */
#include "phone.h"

namespace quarrytide {
namespace {

constexpr int64_t second = 1000, minute = 60 * second, hour = 60 * minute, day = 24 * hour, year = 365 * day;

// Games on a machine whose clock the tests set. Like the real one, a game learns its player's time at a log-in and
// counts on from there.
struct MachineClock : StandInTest {
    // Set by the last log-in of whichever game it was, so with two games it belongs to the one
    // that logged in last. Positive when the player's time is later than the clock.
    int64_t ahead = 0;

    Phone::Reply logIn(Phone& game, const std::string& parcels = "")
    {
        Phone::Reply reply = game.logIn(parcels);
        ahead = reply.json.getLong("backendTime") - *now;
        return reply;
    }
    int64_t time() const { return *now + ahead; }
    // The comma matters: time() has to run after the log-in has set ahead.
    int64_t timeAtLogIn(Phone& game) { return logIn(game), time(); }

    std::string coinsFound(int coins) const
    {
        return parcel("economics.coins.add-coins", "{\"coins\":" + std::to_string(coins) + "}", "1.0", "", time());
    }
    static int coinsIn(const Phone::Reply& reply) { return reply.player().getObject("coreData").getInt("coins"); }
};

TEST_F(MachineClock, NeverTurnsAPlayersTimeBack)
{
    for (const int64_t wrongBy : {5 * minute, hour, 30 * day, 2 * year, -5 * minute, -hour, -30 * day, -2 * year}) {
        SCOPED_TRACE(wrongBy);
        Phone game = phone("mb-12345678-" + std::to_string(wrongBy));
        const int64_t before = timeAtLogIn(game);
        *now += wrongBy + second;
        // With 5 minutes forward, the player's time becomes the clock's, 5 minutes and a second
        // after before. With 5 minutes back, it stays at before.
        const int64_t wrong = timeAtLogIn(game);
        EXPECT_EQ(wrong, wrongBy > 0 ? now->load() : before) << "Nobody can know that time hasn't just passed";

        *now += second - wrongBy;
        // The clock now stands 2 seconds after before. A player who went 5 minutes ahead stays at
        // that later time, while one who was held follows the clock again.
        const int64_t right = timeAtLogIn(game);
        EXPECT_EQ(right, wrongBy > 0 ? wrong : now->load());
        restart();
        game.port = standIn->port();
        *now += 2 * minute;
        EXPECT_EQ(timeAtLogIn(game), right + 2 * minute) << "Time goes on, also while nobody plays";
    }
}

TEST_F(MachineClock, HoldsAgainOnceItHasCaughtUp)
{
    Phone game = phone();
    *now += day;
    logIn(game);
    *now -= day;
    logIn(game);
    *now += day - hour;
    // The clock is 23 hours after the start and the player's time 47, still a day ahead. At 48
    // hours, below, the clock has passed the last time known and is followed again.
    EXPECT_EQ(timeAtLogIn(game), *now + day);
    *now += day + hour;
    EXPECT_EQ(timeAtLogIn(game), *now);
}

TEST_F(MachineClock, IsWrongOnlyForThoseWhoPlayedByIt)
{
    Phone ann = phone("mb-11111111-1"), ben = phone("mb-22222222-2");
    timeAtLogIn(ben);
    *now += year;
    logIn(ann);
    *now -= year;
    EXPECT_EQ(timeAtLogIn(ann), *now + year);
    EXPECT_EQ(timeAtLogIn(ben), *now);
}

// The game was killed before it could deliver what it had done by a wrong clock.
TEST_F(MachineClock, LetsTimeGoOnFromWhatArrivesLate)
{
    Phone game = phone();
    *now += year;
    logIn(game);
    *now += minute;
    const std::string late = coinsFound(1);
    const int64_t whenFound = time();
    *now -= year;
    // The queued coin was found a minute after the last log-in, so it moves the player's time on
    // to its own stamp.
    EXPECT_EQ(coinsIn(logIn(game, late)), 101);
    EXPECT_EQ(time(), whenFound);
    const std::string nonsense = parcel("economics.coins.add-coins", "{\"coins\":5}", "1.0", "", INT64_MAX);
    // A stamp at the very end of the range is neither counted nor taken as the player's time.
    EXPECT_EQ(coinsIn(logIn(game, nonsense)), 101);
    EXPECT_EQ(time(), whenFound);
}

TEST_F(MachineClock, TakesNothingOfASubscription)
{
    struct Case {
        int64_t atPurchase, afterwards; // how wrong the clock is
        int64_t left; // of the seven days, after a day by a clock that is right again
    };
    const Case cases[] = {
        {0, 2 * year, 6 * day},
        {0, -2 * year, 6 * day},
        {2 * year, 0, 6 * day},
        {-2 * year, 0, 6 * day},
    };
    for (const Case& clock : cases) {
        SCOPED_TRACE(std::to_string(clock.atPurchase) + " then " + std::to_string(clock.afterwards));
        Phone game = phone("mb-" + std::to_string(clock.atPurchase) + std::to_string(clock.afterwards) + "-1");
        const int64_t right = *now;
        logIn(game);
        *now = right + clock.atPurchase;
        logIn(game);
        ASSERT_TRUE(standIn->backend().completePurchase(game.user, "subscriptionvip", ""));
        *now = right + clock.afterwards;
        logIn(game);
        *now = right + day;
        JSONObject core = logIn(game).player().getObject("coreData");
        // Seven days less one. When a clock 2 years ahead is put right, the player's time stays 2
        // years ahead, so the end of a subscription bought before the jump has to move by the same
        // distance.
        EXPECT_EQ(core.getArray("subscriptions").getObject(0).getLong("validUntil") - time(), clock.left);
    }
}

// An older version stored only its end, in the record.
TEST_F(MachineClock, TakesNothingOfASubscriptionFromAnOlderVersion)
{
    Phone game = phone();
    const JSONObject record = logIn(game).player();
    const std::string end = std::to_string(time() + 7 * day);
    record.getObject("coreData")
        .set("subscriptions", json(R"({"all":[{"subscriptionId":"vip","validUntil":)" + end + "}]}").getArray("all"));
    ASSERT_TRUE(standIn->backend().setPlayer(game.user, record));
    *now += 2 * year;
    logIn(game);
    *now += day - 2 * year;
    JSONObject core = logIn(game).player().getObject("coreData");
    EXPECT_EQ(core.getArray("subscriptions").getObject(0).getLong("validUntil") - time(), 6 * day);
}

TEST_F(MachineClock, LeavesASubscriptionTheEndThatItWasGivenByHand)
{
    Phone game = phone();
    logIn(game);
    ASSERT_TRUE(standIn->backend().completePurchase(game.user, "subscriptionvip", ""));
    // One end lies beyond the usual seven days and one before it, so neither a longer nor a
    // shorter one may be undone. A day later, 29 days and 1 day must be left.
    for (const int days : {30, 2}) {
        const JSONObject record = standIn->backend().player(game.user);
        JSONObject vip = record.getObject("coreData").getArray("subscriptions").getObject(0);
        vip.set("validUntil", time() + days * day);
        ASSERT_TRUE(standIn->backend().setPlayer(game.user, record));
        *now += day;
        const JSONObject core = logIn(game).player().getObject("coreData");
        EXPECT_EQ(core.getArray("subscriptions").getObject(0).getLong("validUntil") - time(), (days - 1) * day);
    }
}

TEST_F(MachineClock, MayGoBackAfterAReset)
{
    for (const bool logsInBefore : {false, true}) {
        Phone game = phone(logsInBefore ? "mb-11111111-1" : "mb-22222222-2");
        *now += hour;
        logIn(game);
        // Stamped before the reset, so it belongs to the state given up and must not count, though
        // its time is later than the clock's once that goes back.
        const std::string givenUp = coinsFound(7);
        *now += second;
        ASSERT_TRUE(game.resetProgress().success());
        if (logsInBefore) logIn(game, givenUp);
        *now -= hour;
        EXPECT_EQ(coinsIn(logIn(game, givenUp)), 100);
        EXPECT_EQ(coinsIn(game.update(coinsFound(50))), 150);
        const std::string late = coinsFound(1);
        *now += 2 * hour;
        EXPECT_EQ(coinsIn(logIn(game, late)), 151);
    }
}

TEST_F(MachineClock, MayGoBackAfterAChangeOfPlayer)
{
    Phone home = phone("mb-11111111-1"), away = phone("mb-22222222-2");
    const std::string chosen = *home.logIn().player().getString("id");
    *now += hour;
    for (Phone* game : {&home, &away})
        game->post("/api/merge-profile/",
            R"({"authenticationInformation":{"providers":[)" + home.credential("facebook", "ann") + "," + game->device()
                + R"(]},"preferedId":")" + chosen + "\"}");
    ASSERT_EQ(*logIn(away).player().getString("id"), chosen);
    *now -= hour;
    EXPECT_EQ(coinsIn(logIn(away, coinsFound(50))), 150);
}

// The request was on its way when the clock was put right.
TEST_F(MachineClock, MayBePutRightBetweenTwoLogIns)
{
    Phone game = phone();
    const int64_t before = timeAtLogIn(game);
    *now -= year;
    logIn(game);
    const std::string gift = coinsFound(1);
    *now += year + minute;
    game.update(gift);
    // The gift was stamped while the player's time was a year ahead of the clock. That distance
    // must not be carried over: a minute has passed, not a year and a minute.
    EXPECT_EQ(timeAtLogIn(game), before + minute);
}

TEST_F(MachineClock, CountsWithStatesThatChangedNothing)
{
    Phone game = phone();
    logIn(game);
    const auto avatar = [&](int number) {
        return parcel("social.change-avatar", "{\"avatar\":" + std::to_string(number) + "}", "1.0", "", time());
    };
    game.update(avatar(2));
    *now += 5 * hour;
    game.update(avatar(2));
    *now -= 5 * hour;
    logIn(game);
    // The repeated avatar 2 changed nothing, but its stamp, 5 hours on, is the newest. If the
    // log-in didn't continue from it, avatar 3 would be stamped earlier and dropped as overtaken.
    EXPECT_EQ(game.update(avatar(3)).player().getObject("profile").getInt("avatar"), 3);
}

}
}
