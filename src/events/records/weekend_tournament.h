/*
 * Holds the state of the player's weekend tournament, whose score is simply its merge points.
 */
#pragma once

#include "events/records/i_tournament.h"

namespace quarrytide {

// How an opponent's simulated score grows.
enum class TournamentPlayerEase { Linear = 1, EaseIn = 2, EaseOut = 3, EaseInOut = 4 };

// The player's weekend tournament.
struct WeekendTournament : ITournament {
    std::vector<TournamentPlayerEase> playerEasings; // One for each opponent.
    int mergePoints = 0;
    BackendTime lastMergeActionTime;

    int score() const override { return mergePoints; }
    // Two hours: 2 * 3,600,000 ms = 7,200,000 ms. It is derived from startTime, so moving the
    // start moves this too.
    BackendTime chargeTimeEnd() const override { return startTime + 2 * 3'600'000; }

    // ITournament lists no fields itself, so its members have to be named here as well.
    void fields(Fields& f) override
    {
        f("id", id);
        f("isMatchingDone", isMatchingDone);
        f("startTime", startTime);
        f("lastLeaderboardUpdate", lastLeaderboardUpdate);
        f("isFinished", isFinished);
        f("playerEasings", playerEasings);
        f("mergePoints", mergePoints);
        f("lastMergeActionTime", lastMergeActionTime);
        f("isAdditionalTimeAdded", isAdditionalTimeAdded);
    }
};

}
