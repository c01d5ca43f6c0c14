/*
 * Checks what a player owns after log-ins, updates, restarts and resets, by reading the player
 * from the replies. A new player has 100 coins, and the expected sums build on that. Parcels carry
 * ids that the backend remembers, so a test that sends one text twice delivers the same parcel
 * again. When the backend is replaced, the Phone has to be given the new port, while its token
 * stays good.
 */
#include "phone.h"

#include <csignal>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

namespace quarrytide {

using Players = StandInTest;

static int coins(const Phone::Reply& reply)
{
    return reply.player().getObject("coreData").getInt("coins");
}

TEST_F(Players, StartWithLittle)
{
    Phone game = phone();
    const auto reply = game.logIn();
    EXPECT_FALSE(reply.data().getBool("forceUpdate"));
    EXPECT_EQ(reply.data().getObject("priceList").getArray("payments").Count(), 25);
    EXPECT_EQ(reply.data().getObject("remoteConfig").getArray("entries").Count(), 13);
    JSONObject player = reply.player();
    EXPECT_EQ(player.getString("displayId")->size(), 8);
    // The displayId can't be foreseen and IsJson compares the whole object, so only its length is
    // checked before it is taken out.
    player.remove("displayId");
    EXPECT_THAT(player,
        IsJson(R"({"id":"<new>","created":1700000000000,"launch":1,)"
               R"("profile":{"photo":"","avatar":1,"petName":""},)"
               R"("coreData":{"coins":100,"crystals":50,"migrationVersion":0},)"
               R"("mergeData":{},"ongoingEvents":{"dailyBonus":{}}})"));
}

// Two log-ins without the save-migration parcel both give 1. The log-in that delivers it gives 2
// already, the next one 3, and an update adds nothing.
TEST_F(Players, LaunchesCountOnceTheSaveIsMarked)
{
    Phone game = phone();
    game.logIn();
    EXPECT_EQ(game.logIn().player().getInt("launch"), 1);
    EXPECT_EQ(
        game.logIn(parcel("merge.workers.save-migration", "{\"migratedToVersion\":4}")).player().getInt("launch"), 2);
    EXPECT_EQ(game.logIn().player().getInt("launch"), 3);
    EXPECT_EQ(game.update().player().getInt("launch"), 3);
}

TEST_F(Players, AParcelCountsOnce)
{
    Phone game = phone();
    const std::string gift = parcel("economics.coins.add-coins", "{\"coins\":25}");
    EXPECT_EQ(coins(game.logIn(gift)), 125);
    EXPECT_EQ(coins(game.update(gift + "," + gift)), 125);
    restart();
    game.port = standIn->port();
    // The token and the remembered id both outlast the restart, so 100 + 25 stays 125.
    EXPECT_EQ(coins(game.update(gift)), 125);
    // The id counts for its player only.
    EXPECT_EQ(coins(phone("mb-87654321-1").logIn(gift)), 125);
}

// The backend runs as a process of its own and is killed between two requests.
TEST_F(Players, SurviveAKilledBackend)
{
    standIn.reset();
    const auto start = [&] {
        int wires[2];
        EXPECT_EQ(pipe(wires), 0);
        const pid_t process = fork();
        if (process == 0) {
            prctl(PR_SET_PDEATHSIG, SIGKILL); // It doesn't outlive the test.
            const StandIn other(options());
            const int port = other.port();
            // The port is written once the backend has been built, so the parent's read also waits
            // until it is ready. The child then sleeps here and never returns into the test.
            if (write(wires[1], &port, sizeof port) != sizeof port) _exit(1);
            while (true) pause();
        }
        int port = 0;
        EXPECT_EQ(read(wires[0], &port, sizeof port), static_cast<ssize_t>(sizeof port));
        close(wires[0]);
        close(wires[1]);
        return std::pair(process, port);
    };
    const auto kill = [](pid_t process) {
        ::kill(process, SIGKILL);
        // Waits until the process is gone, so the next backend has the folder to itself.
        waitpid(process, nullptr, 0);
    };
    const auto [first, firstPort] = start();
    Phone game("mb-12345678-1", firstPort);
    EXPECT_EQ(coins(game.logIn(parcel("economics.coins.add-coins", "{\"coins\":1}"))), 101);
    EXPECT_EQ(coins(game.update(parcel("economics.coins.add-coins", "{\"coins\":10}"))), 111);
    kill(first);
    const auto [second, secondPort] = start();
    game.port = secondPort;
    // 100 + 1 + 10: SIGKILL leaves no time to tidy up, so both parcels must have been stored
    // before it came.
    EXPECT_EQ(coins(game.update()), 111);
    kill(second);
}

TEST_F(Players, AnOldGameKeepsItsParcelsUntilItIsUpdated)
{
    standIn->backend().configure(json("{\"oldestVersion\":\"1.01.020\"}"));
    Phone game = phone();
    const std::string gift = parcel("economics.coins.add-coins", "{\"coins\":25}");
    const auto told = game.logIn(gift, "1.01.003");
    EXPECT_THAT(told.data(), IsJson("{\"forceUpdate\":true}"));
    EXPECT_EQ(coins(game.logIn(gift, "1.01.100")), 125);
}

TEST_F(Players, AResetLeavesOldParcelsBehind)
{
    Phone game = phone();
    game.logIn(parcel("merge.workers.save-migration", "{\"migratedToVersion\":4}"));
    ASSERT_TRUE(standIn->backend().completePurchase(game.user, "subscriptionvip", ""));
    const JSONObject old = game.logIn(parcel("economics.coins.add-coins", "{\"coins\":900}")).player();
    *now += 1000;
    ASSERT_TRUE(game.resetProgress().success());
    EXPECT_EQ(coins(game.update()), 1000) << "The game may not have heard of the reset";

    // One millisecond before the time of the reset, so it belongs to the old progress; the next
    // parcel, at that very time, counts.
    const std::string late = parcel("economics.coins.add-coins", "{\"coins\":7}", "1.0", "", *now - 1);
    const std::string fresh = parcel("economics.coins.add-coins", "{\"coins\":2}", "1.0", "", *now);
    const std::string givenUp = game.givenUp;
    for (const int more : {40, 50}) { // The answer to the first log-in may be lost.
        game.givenUp = givenUp;
        game.logIn(parcel("economics.coins.add-coins", "{\"coins\":" + std::to_string(more) + "}", "1.0", "", *now));
    }
    const JSONObject player = game.update(late + "," + fresh).player();
    for (const char* key : {"id", "displayId", "created"})
        EXPECT_EQ(player.get(key)->ToString(), old.get(key)->ToString()) << key;
    EXPECT_EQ(player.getInt("launch"), 1);
    // 100 + 2: the 7 is too old, and the 40 and 50 came with log-ins that named the given-up
    // progress. The subscription survives and runs for 604800000 ms, seven days, from the clock's
    // first time, when it was bought.
    EXPECT_THAT(player.getObject("coreData"),
        IsJson(R"({"coins":102,"crystals":50,"migrationVersion":0,)"
               R"("subscriptions":[{"subscriptionId":"vip","validUntil":1700604800000}]})"));
}

TEST_F(Players, AResetWithoutAWordOfTheNextLogInHappensAtOnce)
{
    Phone game = phone();
    game.logIn(parcel("economics.coins.add-coins", "{\"coins\":900}"));
    // Without namesProgressAtLogIn nothing waits for givenUp, and the 900 coins are gone at the
    // next log-in.
    EXPECT_TRUE(game.post("/api/reset-progress/", "{}").success());
    EXPECT_EQ(coins(game.logIn()), 100);
}

}
