/*
 * Plays against a local backend while the line delays or loses requests and answers. Each test
 * keeps its own tally of coins and merges, raised together with the action that it queues, and
 * compares it with the client's record, the backend's or both. Troubles are lined up with strike()
 * before the requests that they are to hit, and time passes only as the test steps or waits, so
 * the order of these calls decides what crosses what.
 */
#include "backend/connected_test.h"
#include "backend/player/merge_api.h"
#include "board/records/board_actions.h"
#include "economy/records/currency_actions.h"
#include "engine/files/preferences.h"

#include <random>

// The game on a line that is slow, breaks, and loses what it carries. What the player has once seen, he keeps.
namespace quarrytide {
namespace {

using Loss = LineTrouble::Loss;

int mergesOf(const Player& player)
{
    // Only the first board is looked at; a player who hasn't saved one yet has no merges.
    const auto& boards = player.mergeData->mergeTables;
    return boards.empty() ? 0 : boards.front()->table->mergesSinceLastBubble;
}

struct BadLineTest : ConnectedTest {
    // A new player starts with 100, and so does one whose progress was reset.
    int coins = 100;
    int merges = 0; // as the board counts them

    void earn(int more)
    {
        ApiPendingActions::addAction(make<AddCoinsAction>(more));
        coins += more;
    }
    void merge()
    {
        const auto board = make<PlayerMergeTable>();
        board->tableId = "main";
        // The board carries the whole count, not a step of one, so an older board that is taken
        // after a newer one would set the count back.
        board->table->mergesSinceLastBubble = ++merges;
        ApiPendingActions::addAction(make<MergeTableSaveTableAction>(board));
    }
    int coinsOnScreen() { return player()->coreData->coins; }
    void logInAgain()
    {
        ApiV2::relogin();
        Api::relogin();
        ApiV2::Instance().init();
        // The line may still be in trouble, so a log-in that fails is simply tried again.
        while (logIn() != ApiAuthenticateResult::Success) { }
    }
    void restartGame()
    {
        wait(0.1);
        // The tallies already include what was just done. Without waiting for the disk, the kill
        // could take actions that the test goes on to expect.
        finish(Preferences::written());
        killGame();
        start();
        while (logIn() != ApiAuthenticateResult::Success) { }
    }

    // Looks at each frame.
    void expectNoChange(double seconds)
    {
        // Stops at the first frame with another balance, so that a dip that heals itself a moment
        // later still fails the check. 60 seconds are up to 600 frames.
        for (int frame = 0; frame < seconds * 10 && coinsOnScreen() == coins; ++frame) step(1, 0.1);
        EXPECT_EQ(coinsOnScreen(), coins);
    }
};

// The first trouble is meant for the delivery, the second for the request that asks for the
// record.
struct Crossing {
    const char* name;
    LineTrouble first, second;
};

struct CrossingRequests : BadLineTest, testing::WithParamInterface<Crossing> { };

// A delivery is still on its way when a purchase asks for the record.
TEST_P(CrossingRequests, NeitherTakeNorDoubleCoins)
{
    logIn();
    line.strike(GetParam().first);
    line.strike(GetParam().second);
    // Coins are earned before, between and after the two requests. Losing one amount or counting
    // it twice would miss the expected 100 + 3 + 4 + 5 = 112.
    earn(3);
    ApiPendingActions::flush();
    earn(4);
    const auto refresh = ApiV2::Instance().updatePlayerFromBackend(8);
    earn(5);
    expectNoChange(60);
    EXPECT_TRUE(refresh.done());
    EXPECT_EQ(serversCoins(), 112);
    EXPECT_TRUE(ApiPendingActions::unconfirmedActions().empty());
}

// The delays are in seconds, on the way there or back. In the second case the delivery arrives at
// 2, after the other request, but is answered at once, while the other answer comes only at 5.
INSTANTIATE_TEST_SUITE_P(, CrossingRequests,
    testing::Values(Crossing{"TheFirstArrivesLater", {.there = 10}, {}},
        Crossing{"TheFirstArrivesLaterAndIsAnsweredFirst", {.there = 2}, {.back = 5}},
        Crossing{"TheFirstIsAnsweredLater", {.back = 10}, {}},
        Crossing{"TheSecondIsAnsweredLater", {.back = 2}, {.back = 5}},
        Crossing{"TheFirstIsLost", {.loss = Loss::Request}, {}},
        Crossing{"TheSecondIsLost", {.back = 2}, {.loss = Loss::Answer}},
        Crossing{"BothBreak", {.loss = Loss::HalfTheAnswer}, {.loss = Loss::HalfTheAnswer}}),
    [](const auto& info) { return info.param.name; });

TEST_F(BadLineTest, ADeliveryFollowsWithinAMinuteWhateverBecameOfTheLast)
{
    const LineTrouble troubles[] = {{.loss = Loss::Request}, {.loss = Loss::Answer}, {.back = 250},
        {.there = 130, .back = 130}, {.loss = Loss::HalfTheAnswer}};
    logIn();
    for (const LineTrouble& trouble : troubles) {
        earn(1);
        // Two strikes, so that the first retry fails as well.
        line.strike(trouble, 2);
        wait(16); // It is under way, or has failed twice.
        line.mend();
        // With the 16 seconds before, this makes 76, far less than the answer that takes 250. The
        // client has to send again without waiting for it.
        wait(60);
        EXPECT_TRUE(ApiPendingActions::unconfirmedActions().empty());
        // If only the answer was lost, the backend has already booked the coin, and sending it
        // again must not book it twice. The tally grows from 101 to 105 over the rounds.
        EXPECT_EQ(serversCoins(), coins);
    }
}

TEST_F(BadLineTest, ALogInDoesNotWaitForWhatHangs)
{
    logIn();
    earn(3);
    line.strike({.loss = Loss::Request});
    ApiPendingActions::flush();
    wait(1);
    // Measured in the game's seconds, so a slow machine doesn't matter.
    const double before = Clock::gameSeconds();
    EXPECT_EQ(logIn(), ApiAuthenticateResult::Success);
    EXPECT_LT(Clock::gameSeconds() - before, 1);
    EXPECT_EQ(coinsOnScreen(), coins);
}

TEST_F(BadLineTest, AnOldBoardThatArrivesLateChangesNothing)
{
    logIn();
    merge();
    // The board with one merge arrives after 10 seconds, when the refresh has long brought the one
    // with two. As both were made in the same millisecond, their times can't tell which is newer.
    line.strike({.there = 10});
    ApiPendingActions::flush();
    merge(); // in the same millisecond
    wait(1);
    EXPECT_TRUE(finish(ApiV2::Instance().updatePlayerFromBackend(8)));
    wait(20);
    // The late board has arrived by now, so this shows which one the backend kept.
    EXPECT_TRUE(finish(ApiV2::Instance().updatePlayerFromBackend(8)));
    EXPECT_EQ(mergesOf(*player()), 2);
}

TEST_F(BadLineTest, ALaterBoardCountsThoughTheClockWasSetBack)
{
    logIn();
    merge();
    ApiPendingActions::flush();
    wait(1);
    // An hour back, in milliseconds. The second merge now seems to come before the first, so the
    // clock alone can't put them in order.
    setTime(Clock::toLocal(Clock::utcMilliseconds() - 3'600'000));
    merge();
    wait(16);
    EXPECT_EQ(mergesOf(*player()), 2);
}

// The answer to a reset takes its time, and so does one from before it.
TEST_F(BadLineTest, NothingOfTheOldProgressReachesTheNewOne)
{
    logIn();
    earn(3);
    line.strike({.back = 10});
    ApiPendingActions::flush();
    wait(1);
    line.strike({.back = 5});
    // Sent at second 1 and answered at 6, while the answer to the older delivery comes at 10. The
    // later wait of 10 seconds lasts beyond that, so the old answer has its chance to do harm.
    const auto reset = ApiV2::Instance().resetProgress();
    wait(1);
    earn(5);
    EXPECT_FALSE(finish(ApiV2::Instance().updatePlayerFromBackend(8))) << "It would count as new progress";
    EXPECT_TRUE(finish(reset));
    MergeApi::resetProgress();
    wait(10);
    EXPECT_EQ(coinsOnScreen(), 108) << "The old record shows until the new one comes";
    logInAgain();
    EXPECT_EQ(coinsOnScreen(), 100);
}

// Its request may still be under way, or only the answer may be lost. In either case the player has gone on.
TEST_F(BadLineTest, AResetThatTheGameHasGivenUpOnNeverHappens)
{
    const LineTrouble troubles[] = {{.there = 14}, {.there = 40}, {.back = 20}, {.loss = Loss::Answer}};
    logIn();
    for (const LineTrouble& trouble : troubles) {
        earn(3);
        line.strike(trouble);
        EXPECT_FALSE(finish(ApiV2::Instance().resetProgress()));
        earn(5);
        // Long enough for the requests delayed by 14 and 40 seconds to arrive and be turned down.
        // Each round adds 3 + 5 coins, so the tally goes from 108 to 132.
        expectNoChange(60);
        EXPECT_EQ(serversCoins(), coins);
        logInAgain();
        EXPECT_EQ(coinsOnScreen(), coins);
    }
}

TEST_F(BadLineTest, AResetThatTheGameHasHeardOfHappensThoughItIsKilled)
{
    logIn();
    earn(3);
    EXPECT_TRUE(finish(ApiV2::Instance().resetProgress()));
    MergeApi::resetProgress();
    // No log-in comes between the reset and the kill, so the new life has to find the fresh
    // progress by itself.
    restartGame();
    EXPECT_EQ(coinsOnScreen(), 100);
}

TEST_F(BadLineTest, ALogInAfterAResetThatArrivesLateResetsNothingMore)
{
    logIn();
    EXPECT_TRUE(finish(ApiV2::Instance().resetProgress()));
    MergeApi::resetProgress();
    line.strike({.there = 30});
    logInAgain();
    // A second reset, arriving within the 60 seconds watched, would bring the 105 coins back to
    // 100.
    earn(5);
    expectNoChange(60);
    logInAgain();
    EXPECT_EQ(coinsOnScreen(), coins);
}

TEST_F(BadLineTest, AClockThatIsPutRightDuringAFilmIsNoticedAfterIt)
{
    // The product, 2'592'000'000, doesn't fit into 32 bits; the LL makes it 64 bits wide from the
    // first factor on.
    constexpr int64_t month = 30LL * 24 * 3'600'000;
    logIn();
    const int64_t before = BackendTime::BackendNow().timestamp;
    for (const bool hidesTheWindow : {false, true}) {
        SCOPED_TRACE(hidesTheWindow);
        // Each round goes a month back and later a month forward, so the second starts on the
        // right time too.
        setTime(Clock::toLocal(Clock::utcMilliseconds() - month));
        wait(1);
        logIn();
        EXPECT_NEAR(BackendTime::BackendNow().timestamp - before, 0, 60'000);
        BackendTimeManager::pauseTimeChecks(); // a film or the store's sheet
        wait(1);
        // In the second round the clock jumps while no frames run.
        if (hidesTheWindow) FrameLoop::pause(true);
        setTime(Clock::toLocal(Clock::utcMilliseconds() + month));
        if (hidesTheWindow) FrameLoop::pause(false);
        wait(1);
        BackendTimeManager::resumeTimeChecks();
        wait(1);
        EXPECT_FALSE(BackendTime::isTimeValid());
        logIn();
        EXPECT_NEAR(BackendTime::BackendNow().timestamp - before, 0, 60'000);
    }
}

TEST_F(BadLineTest, TimeGoesOnWhenTheSystemCorrectsItsClock)
{
    logIn();
    const int64_t before = BackendTime::BackendNow().timestamp;
    setTime(Clock::toLocal(Clock::utcMilliseconds() - 200'000));
    wait(1);
    EXPECT_TRUE(BackendTime::isTimeValid());
    // One second has passed, give or take one; the 200 that the clock lost must not show.
    EXPECT_NEAR(BackendTime::BackendNow().timestamp - before, 1000, 1000);
}

// ---- At random ----------------------------------------------------------------------------------------------------

struct Journey : BadLineTest, testing::WithParamInterface<int> {
    // The parameter is the seed, so a journey that fails can be made again by its number.
    std::mt19937 dice{static_cast<unsigned>(GetParam())};
    // From 0 to limit - 1; the limit must be above 0.
    int below(int limit) { return static_cast<int>(dice() % static_cast<unsigned>(limit)); }

    void worsenTheLine()
    {
        constexpr Loss losses[] = {
            Loss::None, Loss::None, Loss::None, Loss::Request, Loss::Answer, Loss::HalfTheAnswer};
        constexpr int slowest[] = {1, 5, 30, 130};
        const int limit = slowest[below(4)];
        // Half of the troubles lose nothing. A limit of 1 leaves only a delay of 0, and the
        // largest gives at most 129 seconds each way.
        line.strike({1.0 * below(limit), 1.0 * below(limit), losses[below(6)]}, 1 + below(3));
    }
    void doSomething()
    {
        // Of a hundred deeds about 40 earn, 30 merge and 15 worsen the line; restarts are the
        // rarest, with 2.
        const int deed = below(100);
        if (deed < 40)
            earn(1 + below(50));
        else if (deed < 70)
            merge();
        else if (deed < 85)
            worsenTheLine();
        else if (deed < 90)
            ApiPendingActions::flush();
        else if (deed < 95)
            forget(ApiV2::Instance().updatePlayerFromBackend(Api::SHORT_TIMEOUT));
        else if (deed < 98)
            logInAgain();
        else
            restartGame();
    }
    void expectAllToBeThere()
    {
        ASSERT_EQ(coinsOnScreen(), coins);
        ASSERT_EQ(mergesOf(*player()), merges);
    }
};

TEST_P(Journey, OnABadLineTakesNothingFromThePlayer)
{
    expectError("no player returned");
    logIn();
    for (int deed = 0; deed < 300; ++deed) {
        doSomething();
        // One to 200 frames, at most 20 seconds, so deeds often overlap with requests that are
        // still under way.
        for (int frame = below(200); frame >= 0; --frame) {
            ASSERT_NO_FATAL_FAILURE(expectAllToBeThere()) << "after " << deed;
            step(1, 0.1);
        }
    }
    line.mend();
    wait(60);
    EXPECT_TRUE(ApiPendingActions::unconfirmedActions().empty());
    // Longer than the slowest request and its answer together, 129 + 129 = 258 seconds.
    wait(300); // What is still on its way arrives.
    expectAllToBeThere();
    EXPECT_TRUE(finish(ApiV2::Instance().updatePlayerFromBackend(8)));
    expectAllToBeThere();
}

// Seeds 1 to 10, as the end of the range is left out.
INSTANTIATE_TEST_SUITE_P(, Journey, testing::Range(1, 11));

}
}
