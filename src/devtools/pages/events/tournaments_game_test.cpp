/*
 * Draws the controls of the chosen tournament; only the weekend one has any. The chosen day, hour
 * and minute are kept between draws and become the start time of a forced tournament. Scoring and
 * finishing appear only while the manager reports an active tournament.
 */
#include "devtools/pages/events/tournaments_game_test.h"

#include "events/records/weekend_tournament.h"
#include "events/tournament/weekend_tournament_manager.h"

#include <fmt/format.h>

namespace quarrytide {

void TournamentsGameTest::drawWidget()
{
    tournament = Dropdown("Choose Tournament", tournament);
    if (tournament == Tournament::WeekendTournament) drawWeekendTournament(WeekendTournamentManager::Instance());
}

void TournamentsGameTest::drawWeekendTournament(WeekendTournamentManager& manager)
{
    dayOfWeek = Dropdown("Choose day of week: ", dayOfWeek);
    timeHour = IntField("Input hour", timeHour);
    timeMin = IntField("Input minutes", timeMin);
    // With the fields untouched this starts a tournament set for Saturday, 0:00. The start is a
    // task that isn't awaited, so the running part below may appear only on a later draw.
    if (Button("Start new Weekend Tournament")) forget(manager.forceStartNewTournament({dayOfWeek, timeHour, timeMin}));
    if (Button("Try Load Exist Match Making")) forget(manager.loadExistMatchMaking());
    if (manager.isTournamentActive()) drawRunningTournament(manager);

    Label("USE ONLY FOR INITIAL REGISTER 25 USERS");
    if (Button("Load Match for register new user")) {
        forget(manager.loadExistMatchMaking());
        manager.signalOnTournamentLoaded.emit();
    }
}

void TournamentsGameTest::drawRunningTournament(WeekendTournamentManager& manager) const
{
    // Reading currentTournament() relies on the caller having asked isTournamentActive() first.
    Label(fmt::format("Completed merges: {}", manager.currentTournament()->mergePoints));
    if (Button("Add +1 merge point")) manager.addTournamentMergePoint(1);
    if (Button("Finish tournament")) {
        // The reward comes first, while the tournament it belongs to is still unfinished.
        manager.giveRewardToPlayer();
        manager.finishTournament();
    }
}

}
