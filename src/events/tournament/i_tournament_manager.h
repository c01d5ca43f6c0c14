#pragma once

#include "data/time/backend_time.h"
#include "engine/core/task.h"
#include "events/tournament/tournament_player.h"

namespace quarrytide {

class MergeGameRunner;
struct InGameEventInfo;

// What the flows and pop-ups need of a tournament, whatever its kind. All of it requires a player who is logged in.
class ITournamentManager : public virtual Object {
public:
    // ---- The kind ----

    virtual std::string leaderboardSceneName() const = 0;
    virtual bool isFeatureEnabled() const = 0;
    virtual Own<InGameEventInfo> eventInfo() const = 0;
    virtual const ITournamentRewards& tournamentRewards() const = 0;
    virtual int tournamentAddTimePrice() const = 0; // In crystals.
    virtual int64_t tournamentAddTimeDuration() const = 0; // In milliseconds.

    // ---- The current tournament ----

    virtual bool isTournamentActive() const = 0; // It has started, isn't finished, and its opponents are loaded.
    virtual bool isTournamentCharged() const = 0; // The wait after the start is over.
    virtual bool isAdditionalTimeAdded() const = 0;
    virtual bool isTournamentExpired() const = 0; // Its time has run out.
    virtual bool isTournamentFinished() const = 0; // Its prize was handled.
    bool arePointsCounted() const { return isTournamentCharged() || isAdditionalTimeAdded(); }
    virtual BackendTime getTournamentChargeTime() const = 0;
    virtual BackendTime tournamentEndTime() const = 0;

    // ---- The leaderboard ----

    virtual int getPlayerScore(int playerIndex, const PlayerShort& player) const = 0; // Opponents count from 1.
    virtual int getMainPlayerScore() const = 0;
    // None until all opponents are loaded. When the leaderboard is due for an update, it notes the time and saves that.
    virtual TournamentPlayers getTournamentPlayers() = 0;
    // None without points or a leaderboard. Asks getTournamentPlayers().
    virtual std::optional<TransactionBenefit> getCurrentPlayerGift() = 0;
    virtual Task<> reloadMatchMaking() = 0;

    // ---- Its life ----

    virtual void initOnGameStart(Ref<MergeGameRunner> runner) = 0; // Each new runner calls it.
    virtual Ref<MergeGameRunner> gameRunner() const = 0;
    virtual Task<bool> startNewTournamentIfCan() = 0; // True when a tournament has started in this call.
    virtual void addTournamentAdditionalTime() = 0; // The caller has taken the price.
    virtual void giveRewardToPlayer() = 0; // Call it before finishing, which unloads the leaderboard.
    virtual void finishTournament() = 0;
};

}
