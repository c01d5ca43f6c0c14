#include "phone.h"

#include "kit/patient_client.h"

#include <chrono>
#include <thread>

namespace quarrytide {

using StandInFaults = StandInTest;
using Control = StandInTest;

// Faults armed for this route strike game.update().
static const char* const updateRoute = "/api/update-me/";

// A single coin tells the outcomes apart: for a new player with 100 coins, a lost parcel leaves
// 100, one applied once 101, one applied twice 102.
static std::string coin()
{
    return parcel("economics.coins.add-coins", R"({"coins":1})");
}

static int coinsOf(const Phone::Reply& reply)
{
    return reply.player().getObject("coreData").getInt("coins");
}

TEST_F(StandInFaults, StrikeOnce)
{
    struct Case {
        FaultKind kind;
        int status; // 0: no whole answer came
        bool readable;
        // Whether the coin is in the record afterwards, whatever the phone was told.
        bool applied;
        // Lets the fault strike once the request has taken effect: Refuse leaves the coins alone
        // without it and adds one with it.
        bool after = false;
    };
    const Case cases[] = {
        {FaultKind::Refuse, 200, true, false},
        {FaultKind::Refuse, 200, true, true, true},
        {FaultKind::Drop, 0, false, false},
        {FaultKind::Drop, 0, false, true, true},
        {FaultKind::ErrorStatus, 500, true, false},
        {FaultKind::EmptyBody, 200, false, true},
        {FaultKind::NoBase64, 200, false, true},
        {FaultKind::CutBody, 200, false, true},
        {FaultKind::OtherPassword, 200, false, true},
        {FaultKind::NoJson, 200, true, true},
    };
    Phone game = phone();
    int coins = coinsOf(game.logIn());
    for (const Case& row : cases) {
        SCOPED_TRACE(enumName(row.kind) + (row.after ? " after" : ""));
        standIn->faults().set({.route = updateRoute, .kind = row.kind, .after = row.after});
        const auto reply = game.update(coin());
        EXPECT_EQ(reply.status, row.status);
        EXPECT_EQ(bool(reply.json), row.readable);
        EXPECT_FALSE(reply.success());
        // This update carries no parcel and has to get through, so the fault must be spent by now.
        // Seven of the ten rows apply their coin, so 100 coins end as 107.
        EXPECT_EQ(coinsOf(game.update()), coins += row.applied);
    }
}

TEST_F(StandInFaults, SpoilWhatAReplySays)
{
    Phone game = phone();
    game.logIn();
    const auto strike = [&](FaultKind kind) {
        standIn->faults().set({.route = "/api/authenticate/", .kind = kind});
        return game.logIn().json;
    };
    EXPECT_EQ(strike(FaultKind::NoTime).getLong("backendTime"), 0);
    EXPECT_EQ(strike(FaultKind::WrongType).getString("backendTime"), "soon");
    EXPECT_FALSE(strike(FaultKind::NoPlayer).getObject("data").hasKey("player"));
    EXPECT_EQ(strike(FaultKind::NoToken).getObject("data").getString("accessToken"), "");
    // The last answer held an empty access token, so a login without a fault comes before the
    // calls below.
    game.logIn();
    standIn->faults().set({.route = "/api/tournament/get-players/", .kind = FaultKind::ShortMatch});
    EXPECT_EQ(game.post("/api/tournament/get-players/", R"({"neededPlayers":24,"matchWithNew":true})")
                  .data()
                  .getArray("opponentsList")
                  .Count(),
        23);
    standIn->faults().set({.route = updateRoute, .kind = FaultKind::Replay});
    // A parcel counted twice would give 102.
    EXPECT_EQ(coinsOf(game.update(coin())), 101);
}

// Answers leave in the order of their requests, unless a test lets one be overtaken.
TEST_F(StandInFaults, ALateAnswerIsOvertaken)
{
    Phone game = phone();
    game.logIn();
    standIn->faults().set({.route = updateRoute, .kind = FaultKind::Delay, .after = true, .seconds = 0.5});
    int late = 0;
    // The thread has its own copy of the phone but writes late by reference, so late may be read
    // only after the join. The loop below waits until this coin is applied; otherwise the other
    // update could come first and the answers 101 and 102 would change places.
    std::thread slow([&, other = game]() mutable { late = coinsOf(other.update(coin())); });
    while (standIn->backend().events.count("applied") == 0) std::this_thread::yield();
    EXPECT_EQ(coinsOf(game.update(coin())), 102);
    slow.join();
    EXPECT_EQ(late, 101);
}

TEST_F(StandInFaults, ASilenceHoldsUpNobodyElse)
{
    Phone game = phone();
    game.logIn();
    standIn->faults().set({.route = updateRoute, .kind = FaultKind::Silence, .after = true});
    std::thread waiting([other = game]() mutable { other.update(coin()); });
    while (standIn->backend().events.count("applied") == 0) std::this_thread::yield();
    EXPECT_EQ(coinsOf(game.update()), 101);
    // Ends the silence. Joining first would wait until it ran out by itself.
    standIn.reset();
    waiting.join();
}

TEST_F(StandInFaults, AStopEndsASilence)
{
    Phone game = phone();
    game.logIn();
    standIn->faults().set({.route = updateRoute, .kind = FaultKind::Silence, .count = 0});
    // Nothing is applied before this silence, so the loop below waits for the fault event instead.
    std::thread waiting([other = game]() mutable { EXPECT_EQ(other.update().status, 0); });
    while (standIn->backend().events.count("fault") == 0) std::this_thread::yield();
    const auto start = std::chrono::steady_clock::now();
    standIn.reset();
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::minutes(4)) << "It would have lasted for five";
    waiting.join();
}

TEST_F(Control, SpeaksPlainJson)
{
    Phone game = phone();
    game.logIn();
    PatientClient control("127.0.0.1", standIn->controlPort());
    const auto post = [&](const std::string& route, const std::string& body) {
        const auto result = control.Post("/control/" + route, body, "application/json");
        return result ? result->status : 0;
    };
    const std::string place = "/control/player/" + game.user;
    JSONObject record = json(control.Get(place)->body);
    record.getObject("coreData").set("coins", 7);
    EXPECT_EQ(control.Put(place, record.ToString(), "application/json")->status, 200);
    // Dated one millisecond before the record was replaced, so its 25 coins are dropped and 7
    // stays 7 rather than becoming 32.
    const std::string heldBack = parcel("economics.coins.add-coins", R"({"coins":25})", "1.0", "", *now - 1);
    EXPECT_EQ(coinsOf(game.update(heldBack)), 7) << "The record was replaced after that";
    EXPECT_EQ(control.Get("/control/player/nobody")->status, 404);

    EXPECT_EQ(post("clock", R"({"offsetMs":5000})"), 200);
    // The offset shifts the backend's time only; *now itself does not move.
    EXPECT_EQ(game.update().json.getLong("backendTime"), *now + 5000);
    EXPECT_EQ(post("config", R"({"priceList":{"payments":[]}})"), 200);
    EXPECT_THAT(game.logIn().data().getObject("priceList"), IsJson(R"({"payments":[]})"));
    EXPECT_EQ(post("store-event", R"({"user":"nobody","productId":"p5","transactionId":"x"})"), 404);
    EXPECT_EQ(post("fault", R"({"route":"/api/update-me/","kind":"Refuse","count":2})"), 200);
    EXPECT_FALSE(game.update().success());
    EXPECT_FALSE(game.update().success());
    EXPECT_TRUE(game.update().success());

    EXPECT_EQ(post("fault", "nonsense"), 400);
    EXPECT_EQ(post("fault", R"({"route":"/api/update-me/","kind":"Earthquake"})"), 400);
    const std::string log = control.Get("/control/log")->body;
    EXPECT_THAT(log, testing::HasSubstr(R"("event":"fault","route":"/api/update-me/","kind":"Refuse")"));
    EXPECT_THAT(log, testing::Not(testing::HasSubstr(game.token)));
    // Browsers send an Origin header when a page posts to another site; a request that has one is
    // refused here.
    const auto fromAPage = control.Post("/control/clock", {{"Origin", "http://example.org"}}, "{}", "application/json");
    EXPECT_EQ(fromAPage->status, 403);
}

TEST_F(Control, AnswersOnlyUnderThisMachinesOwnNames)
{
    PatientClient control("127.0.0.1", standIn->controlPort());
    // The last two rows only begin with an accepted name, so the whole host has to match, with or
    // without a port.
    const std::pair<const char*, int> cases[] = {{"127.0.0.1:30003", 200}, {"localhost:30003", 200}, {"localhost", 200},
        {"example.org:30003", 403}, {"localhost.example.org", 403}, {"127.0.0.1.example.org:30003", 403}};
    for (const auto& [host, status] : cases)
        EXPECT_EQ(control.Get("/control/log", {{"Host", host}})->status, status) << host;
}

}
