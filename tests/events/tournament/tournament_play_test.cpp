/*
 * Plays weekend tournaments through the windows: the charging, the merges, the leaderboard, the
 * prize or the extra hour, and the start of the next one. The base fixture brings the player to a
 * fresh, charged or expired tournament. From there time passes in two ways, both counted in hours:
 * comeBackAfter returns to the game later, while stayFor lets the time pass in the open window.
 * The last part makes the route of the opponents fail and checks that neither a flow nor a prize
 * is lost.
 */
#include "events/tournament/tournament_test.h"
#include "events/tournament_views/tournament_info.h"
#include "events/tournament_views/tournament_leaderboard_pop_up.h"
#include "events/tournament_views/tournament_player_row.h"
#include "events/tournament_views/tournament_start_pop_up.h"
#include "kit/reported_events.h"
#include "popups/profile/change_player_name_pop_up.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/candy_label.h"
#include "shop/crystals/crystals_market_pop_up.h"
#include "shop/prize_info/prize_info_widget.h"
#include "shop/prize_info/prize_info_widget_item.h"

namespace quarrytide {

using namespace testing;

namespace {
class TournamentPlay : public TournamentTest {
public:
    static Ref<TournamentLeaderboardPopUp> leaderboard() { return only<TournamentLeaderboardPopUp>(); }
    static std::string ownPlace() { return leaderboard()->currentPlayer->playerPlace->text(); }
    // A flow can hold the list of planned ones while no window shows, so the absence of pop-ups
    // alone doesn't prove that the game is idle.
    static bool isQuiet() { return !only<PopUp>() && !scene()->lockerRoutes->isBlockedPlanedList(); }

    void openLeaderboard() { tapAndWait("Tournament/Button"); }
    void close() { tapAndWait("CloseButton"); }
    // Drags the first item of a row onto the second, so the row has to begin with items that can
    // merge.
    void mergeRow(int row)
    {
        dragCell({0, row}, {1, row});
        wait(1.5);
    }
};
}

// ---- The start ----------------------------------------------------------------------------------------------------

TEST_F(TournamentPlay, ChargesForTwoHoursAndThenGreetsThePlayer)
{
    nickname = "";
    enter();
    EXPECT_TRUE(isQuiet());
    EXPECT_THAT(textOf("Tournament/Caption"), StartsWith("1h 59"));
    mergeRow(0);
    // Merges during the two hours of charging bring no points.
    EXPECT_EQ(tournament().mergePoints, 0);
    tap("Tournament/Button");
    wait(0.5);
    EXPECT_TRUE(shows("The event hasn’t started yet"));
    screenshot("charging");

    stayFor(2);
    screenshot("start");
    tapAndWait("Play");
    ASSERT_TRUE(only<ChangePlayerNamePopUp>());
    // Closing the window for the name doesn't stop the start: the rules and the leaderboard still
    // follow.
    close();
    screenshot("rules");
    tapAndWait("OK");
    EXPECT_EQ(ownPlace(), "21");
    close();
    EXPECT_TRUE(isQuiet());
    screenshot("running");
}

TEST_F(TournamentPlay, MergesCountOnceAndRaiseThePlayersPlace)
{
    legend['w'] = {"chicken-animal-factory:0"};
    enterCharged({"aaa..", ".....", "wwwww"});
    EXPECT_TRUE(isQuiet());
    openLeaderboard();
    // The list has 25 places, and the player's own row is shown once more apart from it.
    EXPECT_THAT(leaderboard()->object()->componentsInChildren<TournamentPlayerRow>(), SizeIs(25 + 1));
    EXPECT_NE(ownPlace(), "1");
    close();

    // The trip loads two more scenes. A listener left over from an earlier one would count the
    // next merge twice.
    travelTo<SecondLevelScene>();
    travelTo<ChooseLevelScene>();
    mergeRow(0);
    EXPECT_EQ(tournament().mergePoints, 1);
    mergeRow(2);
    // Three items gave one point and five give two, so the sum is 3.
    EXPECT_EQ(tournament().mergePoints, 3);
    killGame();
    playOn();
    wait(2);
    openLeaderboard();
    EXPECT_EQ(ownPlace(), "1");
    EXPECT_EQ(leaderboard()->currentPlayer->playerMerge->text(), "3");
}

TEST_F(TournamentPlay, AGiftListsThePrizesOfItsPlace)
{
    enter();
    manager().addTournamentMergePoint(21);
    comeBackAfter(30);
    openLeaderboard();
    screenshot("leaderboard");
    const auto gifts = findAll("Rows/TournamentPlayerRow/Gift");
    // Gifts count from 0, so this is the one of the second place.
    tapAndWait(gifts.at(1));
    EXPECT_TRUE(shows("x55") && shows("x200"));
    screenshot("prizes");
    // A tap on the prizes themselves must neither close them nor reach what lies behind.
    tapAndWait(only<PrizeInfoWidget>()->prizeIcons.back()->object()); // The gift of the first place lies behind it.
    EXPECT_TRUE(shows("x55"));
    // A second tap on the same gift closes its list.
    tapAndWait(gifts.at(1));
    EXPECT_FALSE(only<PrizeInfoWidget>());

    tapAndWait(gifts.at(2));
    // Another gift replaces the open list, so the prizes of the one before are no longer shown.
    tapAndWait("CurrentPlayer/Gift");
    EXPECT_FALSE(shows("x100"));
    EXPECT_TRUE(shows("x75"));
    // Dragging the rows closes the list as well.
    drag(gifts.at(4), gifts.at(0));
    EXPECT_FALSE(only<PrizeInfoWidget>());

    tapAndWait("How to play");
    EXPECT_TRUE(only<TournamentInfo>());
}

// ---- The end ------------------------------------------------------------------------------------------------------

TEST_F(TournamentPlay, TheWinnerIsPaidOnce)
{
    enterExpiredWith(60);
    const auto events = ReportedEvents::listen();
    screenshot("offer");
    // Declines the extra hour, which leads on to the finished leaderboard.
    close();
    screenshot("finished");
    close(); // It claims, as the button does.
    // The player began with 150 crystals, and the first place brings 110.
    EXPECT_EQ(player().coreData->crystals, 150 + 110);
    EXPECT_TRUE(tournament().isFinished);
    EXPECT_THAT(events->lines,
        IsSupersetOf({HasSubstr("tournament_rewards final_rank=1 reward_quantity=1 reward_name=rewardSet1"),
            HasSubstr("tournament_end final_rank=1 final_score=60 total_real_currency_spent=0")}));
    screenshot("prize");

    // The second tap must not pay again.
    doubleTap("Claim");
    int mostShown = 0;
    ASSERT_TRUE(waitUntil([&] {
        // The highest amount is recorded while the crystals are counted up. A prize added twice on
        // the way would show as more than 260, even if the counter settled on the right number
        // later.
        mostShown = std::max(mostShown, std::stoi(textOf("Crystals/Amount")));
        return isQuiet();
    }));
    EXPECT_EQ(mostShown, 260);
    EXPECT_FALSE(find("Tournament/Button"));

    // Neither a direct second call nor a later return to the game pays the prize again.
    manager().giveRewardToPlayer();
    comeBackAfter(1);
    EXPECT_TRUE(isQuiet());
    EXPECT_EQ(player().coreData->crystals, 260);
}

TEST_F(TournamentPlay, WithoutPointsItEndsInSilence)
{
    enterExpiredWith(0);
    // With 0 points there is neither an offer nor a prize: the tournament is finished and its
    // button gone as soon as the player enters.
    EXPECT_TRUE(tournament().isFinished);
    EXPECT_TRUE(isQuiet());
    EXPECT_FALSE(find("Tournament/Button"));
    EXPECT_EQ(player().coreData->crystals, 150);
}

TEST_F(TournamentPlay, TheExtraHourIsPaidOnceAndTheNextWeekBringsANewTournament)
{
    crystals = 300;
    enter();
    comeBackAfter(47);
    // One point is enough for the offer to appear at the end; without it the tournament would
    // finish in silence.
    manager().addTournamentMergePoint(1);
    // 47 and 1 make the 48 hours of a tournament.
    stayFor(1);
    EXPECT_EQ(textOf("Tournament/Caption"), "Finished");
    EXPECT_EQ(only<TournamentStartPopUp>()->buyButton->label->text, "99");
    doubleTap("Price");
    wait(3);
    // 300 - 99 = 201. If the second tap bought another hour, 102 would be left.
    EXPECT_EQ(player().coreData->crystals, 201);
    EXPECT_THAT(textOf("Holder/Timer"), StartsWith("59m"));
    close();
    EXPECT_TRUE(isQuiet());

    comeBackAfter(0.5);
    mergeRow(0);
    // Half of the extra hour is over, and a merge still counts: the point from before and a new
    // one.
    EXPECT_EQ(tournament().mergePoints, 2);
    stayFor(0.5);
    EXPECT_FALSE(find("Tournament/Button"));
    EXPECT_EQ(ownPlace(), "25");
    tapAndWait("Claim");
    EXPECT_TRUE(shows("x20"));
    close();
    EXPECT_TRUE(isQuiet());

    const Guid old = tournament().id;
    comeBackAfter(5 * 24);
    EXPECT_NE(tournament().id, old);
    EXPECT_TRUE(manager().isTournamentActive());
    EXPECT_EQ(tournament().mergePoints, 0);
    // The bought hour belongs to the old tournament. The new one lasts 48 hours again, not 49, and
    // starts without points.
    EXPECT_EQ(manager().tournamentEndTime().timeSince(tournament().startTime), 48 * 3'600'000);
}

TEST_F(TournamentPlay, TheExtraHourTakesNoPointsFromTheOpponents)
{
    enterCharged();
    manager().addTournamentMergePoint(10);
    stayFor(45);
    // Buys the extra hour as soon as the offer has come.
    tap("Price");
    deliverActions(); // The backend hears of the hour before the leaderboard asks for the scores.
    wait(3);
    EXPECT_EQ(ownPlace(), "21"); // Only the four weak ones have less.
}

TEST_F(TournamentPlay, APlayerWhoIsShortOfCrystalsKeepsTheOffer)
{
    // One crystal less than the price of 99.
    crystals = 98;
    simulateScores();
    enterExpiredWith(60);
    tapAndWait("Price");
    // The tap on the price has led to the market. Leaving it without buying must bring the player
    // back to the offer, with no hour added.
    only<CrystalsMarketPopUp>()->hideInitiated();
    wait(2);
    EXPECT_TRUE(only<TournamentStartPopUp>());
    EXPECT_FALSE(tournament().isAdditionalTimeAdded);

    close();
    tapAndWait("Claim");
    // The failed purchase has cost nothing, and the prize of 110 can still be claimed.
    EXPECT_EQ(player().coreData->crystals, 98 + 110);
}

TEST_F(TournamentPlay, TimeThatRunsOutOnTheLeaderboardBringsOneOffer)
{
    enterCharged();
    manager().addTournamentMergePoint(1);
    openLeaderboard();
    stayFor(45);
    EXPECT_FALSE(leaderboard());
    // The leaderboard has closed by itself, and the end of the time must open one offer, not a
    // second from another flow.
    EXPECT_THAT(SceneTree::componentsInScenes<TournamentStartPopUp>(), SizeIs(1));
    close();
    tapAndWait("Claim");
    close();
    EXPECT_TRUE(tournament().isFinished);
    EXPECT_TRUE(isQuiet());
}

TEST_F(TournamentPlay, AFinishedLeaderboardWithoutAPrizeOffersToFinish)
{
    // No points are added here, so the end brings no offer and no prize, and the button says so.
    enterCharged();
    openLeaderboard();
    stayFor(45);
    close();
    EXPECT_EQ(leaderboard()->claimButton->buttonText(), "Finish");
    tapAndWait(leaderboard()->claimButton->object());
    EXPECT_TRUE(isQuiet());
    EXPECT_TRUE(tournament().isFinished); // The button's own flow has waited behind the leaderboard.
    EXPECT_EQ(player().coreData->crystals, 150);
}

// ---- A window that stays open -------------------------------------------------------------------------------------

TEST_F(TournamentPlay, TheWeekendsBeginningBringsOne)
{
    // An hour before the weekend begins.
    setTime({2024, 5, 17, 23});
    enter();
    // The start must also be noticed on the other island, in a window that was open before the
    // weekend.
    travelTo<SecondLevelScene>();
    EXPECT_FALSE(find("Tournament/Button"));
    stayFor(1);
    EXPECT_THAT(textOf("Tournament/Caption"), StartsWith("1h 59"));
    // The charging begins without a pop-up.
    EXPECT_TRUE(isQuiet());
}

TEST_F(TournamentPlay, TheEndOfLastWeekendsBringsTheNext)
{
    enter();
    manager().addTournamentMergePoint(1);
    // Last weekend's tournament is over by now, but it has to be settled first. The new one starts
    // to charge in the same visit, once the old prize is claimed.
    comeBackAfter(7 * 24);
    close(); // the offer of an hour
    tapAndWait("Claim");
    EXPECT_TRUE(tournament().isFinished);
    close();
    EXPECT_THAT(textOf("Tournament/Caption"), StartsWith("1h 59"));
    EXPECT_TRUE(isQuiet());

    // Slightly more than the two hours of charging, so the new tournament has begun.
    stayFor(2.1); // The machine sleeps from the start on.
    while (!leaderboard()) close();
    EXPECT_EQ(opponentScores().front(), 2) << "The best opponents take an hour for a point";
}

TEST_F(TournamentPlay, OneMergeDoesNotWinInAWindowThatStaysOpen)
{
    enter();
    stayFor(2.1);
    while (only<PopUp>()) close();
    manager().addTournamentMergePoint(1);
    // Together with the 2.1 hours this is more than 48, so the tournament is over. The opponents
    // must have gone on scoring in the open window, or a single point could still win against
    // their early scores.
    stayFor(47);
    close(); // the offer of an hour
    EXPECT_GT(manager().getPlace(), 10);
}

// ---- A backend that fails -----------------------------------------------------------------------------------------

TEST_F(TournamentPlay, WithoutOpponentsNothingStartsUntilTheNextWorld)
{
    // Just the next request gets the empty list; later ones are answered as usual.
    backend.answerNext(ROUTE, R"({"opponentsList": []})");
    enter();
    EXPECT_TRUE(log.has("[WeekendTournamentManager] Can't start new tournament: matches not loaded"));
    EXPECT_TRUE(isQuiet());
    EXPECT_FALSE(find("Tournament/Button"));

    travelTo<ChooseLevelScene>();
    EXPECT_TRUE(manager().isTournamentActive());
    EXPECT_TRUE(find("Tournament/Button"));
    EXPECT_THAT(backend.requests(ROUTE), SizeIs(2)) << "The request of the first world is not repeated";
    // The empty answer has left no entry behind, so there is one match and not two.
    EXPECT_THAT(player().ongoingEvents->tournamentMatches, SizeIs(1));
}

TEST_F(TournamentPlay, AWeekendWithoutOpponentsLeavesTheNextOneUntouched)
{
    setTime({2024, 5, 17, 23});
    enter();
    // The route fails after the player has entered, so it is the request at the start of the
    // weekend that is refused.
    backend.fail(ROUTE, FaultKind::Refuse);
    stayFor(1);
    EXPECT_TRUE(log.has("Can't start new tournament: matches not loaded"));
    EXPECT_TRUE(isQuiet());

    backend.mend(ROUTE);
    // One weekend without a tournament must not keep the next from starting, even if the game
    // isn't restarted in between.
    stayFor(7 * 24); // The machine sleeps from one weekend to the next.
    EXPECT_TRUE(manager().isTournamentActive());
}

TEST_F(TournamentPlay, TheLeaderboardKeepsItsScoresWhenNoNewOnesCome)
{
    enterCharged();
    // Taken before the route fails, for the comparison with what the open leaderboard shows.
    const std::vector<int> known = opponentScores();
    backend.fail(ROUTE, FaultKind::Refuse);
    tap("Tournament/Button");
    ASSERT_TRUE(waitUntil([] { return static_cast<bool>(leaderboard()); }));
    ASSERT_TRUE(manager().isTournamentActive());
    EXPECT_EQ(opponentScores(), known);
}

TEST_F(TournamentPlay, OpponentsWhoWereFoundOutliveANewLogIn)
{
    setTime({2024, 5, 17, 23});
    enter();
    line.strike({.back = 0.1});
    later(HOUR);
    // The request has to be on its way before the route is made to fail, or there would be no
    // opponents to keep.
    ASSERT_TRUE(waitUntil([this] { return !backend.requests(ROUTE).empty(); }));
    // From here on a new request is refused. If the tournament is active after the log-in, it must
    // use the opponents of the first one.
    backend.fail(ROUTE, FaultKind::Refuse);
    logInAgain();
    wait(2);
    EXPECT_TRUE(manager().isTournamentActive());
}

TEST_F(TournamentPlay, AConnectionThatDropsLeavesNoFlowWaiting)
{
    backend.fail(ROUTE, FaultKind::Drop);
    enter();
    // The flow that waits for the opponents has to give up within this time, or it would hold back
    // the ones planned after it.
    EXPECT_TRUE(waitUntil([] { return isQuiet(); }, 20));
    EXPECT_FALSE(manager().isTournamentMatched());
    EXPECT_FALSE(find("Tournament/Button"));
}

TEST_F(TournamentPlay, OpponentsWhoDontLoadCostNeitherTheTournamentNorItsPrize)
{
    enter();
    manager().addTournamentMergePoint(60);
    const BackendTime start = tournament().startTime;
    backend.fail(ROUTE, FaultKind::Refuse);
    comeBackAfter(5);
    // A new start time would mean that the running tournament, with its 60 points, had been
    // replaced.
    EXPECT_EQ(tournament().startTime, start);
    EXPECT_TRUE(isQuiet());

    // 5 and 44 hours are more than 48, so the tournament has ended while the opponents were still
    // missing.
    comeBackAfter(44);
    close();
    // Without the opponents' scores no place can be given, so nothing is claimed yet.
    EXPECT_EQ(ownPlace(), "?");
    screenshot("not loaded");
    backend.mend(ROUTE);
    tapAndWait("Refresh");
    EXPECT_TRUE(isQuiet());
    openLeaderboard();
    tapAndWait("Claim");
    // The 110 crystals come on top of the 150, as if the opponents had loaded from the beginning.
    EXPECT_EQ(player().coreData->crystals, 260);
}

TEST_F(TournamentPlay, ANewLogInDuringTheOfferBringsItBack)
{
    enterExpiredWith(60);
    logInAgain();
    wait(2);
    // The log-in interrupts the open offer. It must return once, and the tournament must not count
    // as finished without the player's answer.
    EXPECT_THAT(SceneTree::componentsInScenes<TournamentStartPopUp>(), SizeIs(1));
    EXPECT_FALSE(tournament().isFinished);
}

}
