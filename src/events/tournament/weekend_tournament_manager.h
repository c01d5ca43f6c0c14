#pragma once

#include "events/tournament/simulated_opponents.h"
#include "events/tournament/tournament_manager.h"
#include "runtime/app/manager.h"

namespace quarrytide {

struct MergeMoveResult;

// The weekend tournament. It may start from Saturday 00:00 for two days, and then runs for two days. The player earns
// points by merging. The manager survives a new log-in; each world that opens sets it up anew.
class WeekendTournamentManager final : public Manager<WeekendTournamentManager>, public TournamentManager {
public:
    static constexpr auto LEADERBOARD_SCENE = "WeekendTournamentLeaderboardPopUp";

    void init() override { }
    void initOnGameStart(Ref<MergeGameRunner> runner) override;

    Own<WeekendTournament> currentTournament() const; // None while no player is logged in.
    void addTournamentMergePoint(int points);
    void addTournamentAdditionalTime() override;
    int getPlayerScore(int playerIndex, const PlayerShort& player) const override;

    std::string leaderboardSceneName() const override { return LEADERBOARD_SCENE; }
    bool isFeatureEnabled() const override;
    Own<InGameEventInfo> eventInfo() const override;
    const ITournamentRewards& tournamentRewards() const override;
    int tournamentAddTimePrice() const override { return 99; }
    int64_t tournamentAddTimeDuration() const override;

private:
    Own<ITournament> record() const override { return currentTournament(); }
    Own<ITournament> getNewTournament() const override;
    void saveTournament(const Own<ITournament>& tournament) override;
    int64_t leaderboardUpdateTime() const override;
    int opponentsCount() const override { return 24; }
    int minLevel() const override { return 3; }
    std::string backendRequestEndPoint() const override { return "/api/tournament/get-players/"; }
    RefererCategory refererCategory() const override;
    void schedulePushNotifications() override;
    void onBeforeFinish() override { initTime(); }

    void initTime();
    void initMoveMade();
    void stopCountingMoves();
    void onMoveMade(const MergeMoveResult& moveResult);
    void showPointsFlying(const MergeMoveResult& moveResult, int points) const;

    SimulatedOpponents simulatedOpponents;
    Own<ISubjectContext> moveContext; // It holds the subscription to the board's moves.
};

}
