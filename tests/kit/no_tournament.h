#pragma once

#include "backend/records/player.h"
#include "data/time/time_utils.h"

namespace quarrytide {

// Keeps the weekend tournament out of tests that are about something else.
struct NoTournament {
    // The player has a tournament that begins in the next century, and has no opponents to load.
    static void putOff(ApiPlayer& player)
    {
        WeekendTournament& tournament = *player.ongoingEvents->weekendTournament;
        tournament.isMatchingDone = true;
        tournament.startTime = BackendTime::createFromBackendTime(TimeUtilsMS::days(365 * 140));
        tournament.lastLeaderboardUpdate = tournament.startTime;
    }
};

}
