#pragma once

#include "data/json/json_support.h"
#include "data/time/backend_time.h"

namespace quarrytide {

// How an opponent's simulated score grows.
enum class TournamentPlayerEase { Linear = 1, EaseIn = 2, EaseOut = 3, EaseInOut = 4 };

// The player's weekend tournament.
struct WeekendTournament : JSONSupport {
    Guid id;
    bool isMatchingDone = false;
    BackendTime startTime;
    BackendTime lastLeaderboardUpdate;
    bool isFinished = false;
    std::vector<TournamentPlayerEase> playerEasings; // one an opponent
    int mergePoints = 0;
    BackendTime lastMergeActionTime;
    bool isAdditionalTimeAdded = false; // the extra hour was bought

    int score() const { return mergePoints; }
    BackendTime chargeTimeEnd() const { return startTime + 2 * 3'600'000; }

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
