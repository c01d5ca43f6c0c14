#pragma once

#include "events/records/weekend_tournament.h"

namespace quarrytide {

// Makes up the scores of the weekend tournament's opponents, for when the backend's are switched off. Each opponent
// works towards a target along a curve. The further down the match's list, the slower; the last few are easy to beat.
struct SimulatedOpponents {
    static constexpr auto REMOTE_SECTION = "weekendTournament";

    float paymentGroupMultiplier = 1; // Players who have paid more meet stronger opponents.
    float randValueLowerBound = 0.9f;
    float randValueUpperBound = 1.1f;
    float baseMinutesPerTask = 60; // How long an opponent takes for a point.
    float baseMinutesPerTaskBadPlayers = 140;
    float minutesPerTaskOffsetBadPlayers = 30;
    float positionOffsetMultiplier = 0.08f;
    int badOpponentsCount = 4;

    void initRemoteConfigValues(int totalCheck); // The player's payments, in dollars.
    static std::vector<TournamentPlayerEase> getEasingForPlayerIndexes(int opponentsCount); // At random.

    // How far a tournament stands.
    struct Progress {
        const WeekendTournament& tournament;
        int opponentsCount;
        int64_t duration; // In milliseconds.
        bool isExpired;
    };
    int getScore(int playerIndex, const Progress& progress) const; // Opponents count from 1.

private:
    void initPaymentGroupMultiplier(int totalCheck);
    void initRandomValueBounds();
    void initBaseMinutesPerTask();
    float minutesPerPoint(int playerIndex, const Progress& progress) const;
    float RandomValue(BackendTime startTime) const;
    static float TournamentPassedFill(const Progress& progress);
};

}
