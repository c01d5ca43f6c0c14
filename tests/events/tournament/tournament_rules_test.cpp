/*
 * Checks the weekend tournament from its single rules up to its life across restarts. Some tests
 * ask one class directly about the calendar window, the prizes or the simulated scores. The others
 * play through the fixture, move the clock and then look at the player's record, the manager and
 * the requests that reached the backend. A test that leaves the game and returns delivers its
 * actions first, so that the backend knows of the tournament when the player is back.
 */
#include "data/time/time_utils.h"
#include "events/tournament/tournament_match_making_manager.h"
#include "events/tournament/tournament_test.h"
#include "events/tournament/weekend_tournament_rewards.h"
#include "services/pushes/push_notifications_manager.h"

#include <fmt/format.h>

namespace quarrytide {

using namespace testing;
using TournamentRules = TournamentTest;

TEST_F(TournamentRules, TheWindowOpensOnSaturdayByTheDevicesCalendar)
{
    logIn();
    const EventTimeSettings weekend{{DayOfWeek::Saturday, 0, 0}, TimeUtilsMS::days(2)};
    // Sunday, 31 March 2024, has only 23 hours here. A window opened on Saturday at 0:00 has
    // therefore run for 47 hours by Monday at 0:00 and closes at 1:00.
    constexpr auto europe = "CET-1CEST,M3.5.0,M10.5.0/3";
    const struct {
        const char* zone;
        LocalTime time;
        bool isOpen;
    } cases[] = {
        {"JST-9", {2024, 5, 17, 23, 59, 59, 999}, false},
        {"JST-9", {2024, 5, 18, 0, 0}, true},
        {"PST8", {2024, 5, 17, 23, 59}, false},
        {"PST8", {2024, 5, 19, 23, 59, 59, 999}, true},
        {"PST8", {2024, 5, 20, 0, 0}, false},
        // The window is 48 hours long, also when the clocks are put forward within it.
        {europe, {2024, 4, 1, 0, 59}, true},
        {europe, {2024, 4, 1, 1, 0}, false},
    };
    for (const auto& [zone, time, isOpen] : cases) {
        // The zone has to be set first, because the device time is turned into backend time under
        // it.
        setTimeZone(zone);
        EXPECT_EQ(weekend.isTimeForEvent(BackendTime::createFromDeviceTime(time)), isOpen)
            << zone << ", day " << time.day << ", hour " << time.hour;
    }
    EXPECT_FALSE(weekend.isTimeForEvent(BackendTime::Unknown));
}

TEST_F(TournamentRules, BeginnersGetNoneAndOnWeekdaysOnlyAReminderIsPlanned)
{
    const auto isReminded = [] { return PushNotificationsManager::isScheduled("weekendTournament"); };
    level = 2;
    enter();
    EXPECT_TRUE(tournament().id.isEmpty());
    // Saturday at ten plus 72 hours is Tuesday at ten. The same weekday brings a reminder below,
    // so here it is the level that prevents it.
    comeBackAfter(72);
    EXPECT_FALSE(isReminded());

    backend.changePlayer([](ApiPlayer& player) { player.mergeData->experienceInfos.front()->level = 3; });
    comeBackAfter(1);
    EXPECT_TRUE(isReminded());
    EXPECT_TRUE(tournament().id.isEmpty());
    EXPECT_THAT(backend.requests(ROUTE), IsEmpty());
    EXPECT_FALSE(find("Tournament/Button"));
}

TEST_F(TournamentRules, PrizesShrinkWithThePlace)
{
    // Writes the whole gift as one string, so that a single comparison also notices a merge item
    // that is missing, added or out of order.
    const auto prizeOf = [](int place) {
        const WeekendTournamentRewards rewards;
        const TransactionBenefit gift = rewards.getGiftByPlace("second", place).value();
        const AdditionalBenefit& energy = gift.additionalBenefits.at(0);
        std::string text = fmt::format(
            "{} {}@{} {}", rewards.getGiftIdByPlace(place).value(), energy.amount, energy.parentId, gift.crystals);
        for (const MergeItemBenefit& item : gift.mergeItems) {
            EXPECT_EQ(item.tableId, "second");
            text += fmt::format(" {}x{}", item.mergeItemSerializationId, item.amount);
        }
        return text;
    };
    EXPECT_EQ(prizeOf(1), "rewardSet1 300@second 110 tape-item:3x5 bonus-worker:4x5 ingredient-chest:2x5");
    EXPECT_EQ(prizeOf(2), "rewardSet2 200@second 55 tape-item:3x3 bonus-worker:4x3 ingredient-chest:2x3");
    EXPECT_EQ(prizeOf(3), "rewardSet3 100@second 30 tape-item:2x2 bonus-worker:4x2 ingredient-chest:2x2");
    EXPECT_EQ(prizeOf(10), "rewardSet4 75@second 10 tape-item:2x1 bonus-worker:4x1 ingredient-chest:2x1");
    // Place 15 still gets merge items, though no crystals; from place 16 only energy is left.
    EXPECT_EQ(prizeOf(15), "rewardSet5 40@second 0 bonus-worker:4x1 ingredient-chest:2x1");
    EXPECT_EQ(prizeOf(16), "rewardSet6 20@second 0");
    // Places count from 1, so there is no gift for 0.
    EXPECT_FALSE(WeekendTournamentRewards().getGiftByPlace("main", 0));
}

// ---- Opponents ----------------------------------------------------------------------------------------------------

TEST_F(TournamentRules, SimulatedOpponentsWorkTowardsTheirTargets)
{
    logIn();
    SimulatedOpponents opponents;
    // Equal bounds take chance out of the scores, so exact numbers can be expected.
    opponents.randValueLowerBound = opponents.randValueUpperBound = 1;
    WeekendTournament record; // It has no curves, so all opponents advance evenly.
    record.startTime = BackendTime::BackendNow();
    // The record is captured by reference: each call moves its last update, and the easings set
    // further down count for the later calls. The last value turns true once the two days are
    // over.
    const auto score = [&](int index, int hours) {
        record.lastLeaderboardUpdate = record.startTime + TimeUtilsMS::hours(hours);
        return opponents.getScore(index, {record, 24, TimeUtilsMS::days(2), hours > 48});
    };
    EXPECT_THAT((std::vector{score(1, 49), score(20, 49), score(21, 49), score(24, 49)}), ElementsAre(48, 19, 8, 4));
    // A time before the start gives 0. The even score runs from 2 at the start to 48 at the end,
    // and 25 is the middle of the two.
    EXPECT_THAT((std::vector{score(1, -48), score(1, 0), score(1, 24)}), ElementsAre(0, 2, 25));
    // Easing in means a slow beginning, so at half time the opponent is behind the even 25.
    record.playerEasings = {TournamentPlayerEase::EaseIn};
    EXPECT_LT(score(1, 24), 25);
    opponents.paymentGroupMultiplier = 1.3f;
    // 48 times 1.3 is 62.4, which gives 62. The easing makes no difference any more at the end.
    EXPECT_EQ(score(1, 49), 62);

    // The upper ends belong to their groups: 5 still gives 1.1 and 10 still gives 1.2, and one
    // dollar more leads to the next multiplier.
    for (const auto& [dollars, multiplier] : {std::pair{0, 1.0f}, {5, 1.1f}, {6, 1.2f}, {10, 1.2f}, {11, 1.3f}}) {
        opponents.initRemoteConfigValues(dollars);
        EXPECT_FLOAT_EQ(opponents.paymentGroupMultiplier, multiplier) << dollars;
    }
}

TEST_F(TournamentRules, SimulatedScoresMoveEveryThreeHoursAndSurviveARestart)
{
    // The configuration counts from the next log-in on, so this has to come before enter().
    simulateScores();
    enter();
    ASSERT_THAT(tournament().playerEasings, SizeIs(24));
    EXPECT_THAT(std::span(tournament().playerEasings).first(6), Each(TournamentPlayerEase::EaseIn));

    comeBackAfter(24);
    const std::vector<int> halfway = opponentScores();
    // 26.9 hours after the start the scores still stand. The 0.2 hours that follow, without a
    // restart, lead past 27.
    comeBackAfter(2.9);
    EXPECT_EQ(opponentScores(), halfway);
    stayFor(0.2);
    // Vectors are compared element by element, so the first score that differs has to be the
    // higher one.
    EXPECT_GT(opponentScores(), halfway);
}

TEST_F(TournamentRules, TheSameOpponentsComeBackWithFreshScoresInEachWorld)
{
    enter();
    EXPECT_EQ(backend.requests(ROUTE).at(0).ToString(),
        R"({"playerIds":[],"ignoreIds":[],"neededPlayers":24,"matchWithNew":true})");
    EXPECT_THAT(opponentScores(), AllOf(SizeIs(24), Each(0)));
    EXPECT_EQ(manager().getPlace(), 1); // The player leads among equals.
    // A copy, because tournament() refers to the current player's record and could not show what
    // it held before the new log-in.
    const WeekendTournament started = tournament();

    deliverActions();
    later(24 * HOUR);
    logInAgain();
    travelTo<SecondLevelScene>();
    EXPECT_THAT(opponentScores().front(), AllOf(Ge(22), Le(27))); // 24, and a tenth more or less
    EXPECT_EQ(manager().getPlace(), 25);
    EXPECT_EQ(tournament().id, started.id);
    EXPECT_EQ(tournament().startTime, started.startTime);
    ASSERT_THAT(player().ongoingEvents->tournamentMatches, SizeIs(1));
    // The later request names the stored opponents, whereas the first one had no ids and asked for
    // new players.
    EXPECT_EQ(JsonExtensions::readArrayString(backend.requests(ROUTE).back(), "playerIds"),
        player().ongoingEvents->tournamentMatches[0].playerIds);
}

TEST_F(TournamentRules, ARequestStaysQueuedUntilTheRightNumberOfOpponentsArrives)
{
    logIn();
    auto& matches = TournamentMatchMakingManager::Instance();
    const Guid id = newGuid();
    matches.requestNewMatchMaking(id, 2, ROUTE);
    // One opponent instead of two is not enough, nor is an answer without a list. Each time the
    // request stays queued for the next call.
    for (const char* answer : {R"({"opponentsList": [{"fullId": "a"}]})", "{}"}) {
        backend.answerNext(ROUTE, answer);
        finish(matches.loadMatchMakings());
        EXPECT_FALSE(matches.isMatchLoaded(id)) << answer;
    }

    // This call is left running while a second one begins. Three requests in all, two with
    // unusable answers and one that succeeded, show that the second call sent none.
    const Task<> first = matches.loadMatchMakings();
    finish(matches.loadMatchMakings()); // It waits for the first step, and finds nothing left to ask for.
    EXPECT_TRUE(first.done());
    EXPECT_THAT(matches.getPlayersIds(id), Optional(SizeIs(2)));
    EXPECT_THAT(backend.requests(ROUTE), SizeIs(3));
    EXPECT_THAT(takeActions(), ElementsAre("gameEvents.tournament-match.update"));
}

TEST_F(TournamentRules, AForcedStartReplacesTheRunningTournament)
{
    enterCharged();
    const Guid old = tournament().id;
    const Task<> start = manager().forceStartNewTournament({DayOfWeek::Monday, 9, 30});
    // While a start is under way, a further call is done at once. The two matches counted below,
    // the old one and one new one, show that it added nothing.
    EXPECT_TRUE(manager().forceStartNewTournament({}).done());
    finish(start);
    wait(1);
    EXPECT_NE(tournament().id, old);
    EXPECT_THAT(player().ongoingEvents->tournamentMatches, SizeIs(2));
    EXPECT_TRUE(manager().isTournamentActive());
    EXPECT_FALSE(manager().isTournamentCharged());
    EXPECT_TRUE(find("Tournament/Button"));
}

}
