/*
 * Lets a scripted player visit the game again and again until the weekend tournament has been
 * matched and has expired. Each round plays one visit, prints the score, forgets the log lines and
 * leaves for the next gap. The test then wants a place among the first five.
 */
#include "events/tournament/tournament_player.h"
#include "events/tournament/weekend_tournament_manager.h"
#include "kit/board_test.h"
#include "kit/scripted_player/scripted_player.h"

#include <fmt/format.h>

namespace quarrytide {
namespace {

// Three visits a day, from the terms to the end of the first tournament.
struct FirstWeekend : BoardTest {
    // The gaps add up to 24 hours, so the three visits come round at about the same times each
    // day.
    static constexpr double hoursBetweenVisits[] = {5, 5, 14};

    static WeekendTournamentManager& tournament() { return WeekendTournamentManager::Instance(); }
    static bool isOver() { return tournament().isTournamentMatched() && tournament().isTournamentExpired(); }

    void playToItsEnd()
    {
        ScriptedPlayer player(*this);
        player.buysCrops = true;
        launch();
        for (int visit = 0; visit == 0 || !isOver(); ++visit) {
            player.playVisit([] { return false; });
            fmt::print(
                "  visit {}, day {:.1f}: {} points\n", visit + 1, player.days(), tournament().getMainPlayerScore());
            std::fflush(stdout);
            log.forgetLines();
            player.leaveFor(hoursBetweenVisits[visit % std::size(hoursBetweenVisits)]);
        }
        // The place has to be waited for: a 0 that stands for no place yet would pass the limit of
        // 5 in the test.
        ASSERT_TRUE(waitUntil([] { return tournament().getPlace() > 0; }, 30));
    }
};

TEST_F(FirstWeekend, IsAContestThatAPatientPlayerCanWin)
{
    withDesk = true;
    expectError("null SpecialMergeOffer"); // A restart forgets this offer, and says so.
    playToItsEnd();
    const TournamentPlayers rows = tournament().getTournamentPlayers();
    for (const TournamentPlayer& row : *rows)
        fmt::print("  {:>2}. {:>4}{}\n", row.Place, row.Score, row.IsMainPlayer() ? " the player" : "");
    EXPECT_LE(tournament().getPlace(), 5);
}

}
}
