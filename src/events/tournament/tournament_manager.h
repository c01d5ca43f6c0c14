#pragma once

#include "events/records/i_tournament.h"
#include "events/tournament/event_time_settings.h"
#include "events/tournament/i_tournament_manager.h"
#include "runtime/subjects/subject.h"

namespace quarrytide {

enum class RefererCategory;

// The life of a tournament against matched players, for all kinds. In the weekly window a record is prepared and gets
// its opponents. The tournament then starts, charges, runs, expires, may be given additional time, and is finished.
// The record belongs to the player record: it is changed in place and then saved.
class TournamentManager : public ITournamentManager {
public:
    Subject<> signalOnTournamentLoaded; // The leaderboard is ready, or additional time has begun.
    Subject<> signalOnTournamentCharged; // The HUD's button emits it, because that one watches the clock.
    Subject<> signalOnTournamentFinished;

    EventTimeSettings timeSettings;

    bool isTournamentActive() const override;
    bool isTournamentCharged() const override { return getTournamentChargeTime() < BackendTime::Now(); }
    bool isAdditionalTimeAdded() const override { return record()->isAdditionalTimeAdded; }
    bool isTournamentExpired() const override { return tournamentEndTime() < BackendTime::Now(); }
    bool isTournamentFinished() const override { return record()->isFinished; }
    bool isTournamentMatched() const { return record()->isMatchingDone && record()->startTime.isTimeSet(); }
    bool isTournamentRunning() const { return isTournamentMatched() && !isTournamentFinished(); } // Loaded or not.
    bool isMatchLoaded() const;
    BackendTime getTournamentChargeTime() const override { return record()->chargeTimeEnd(); }
    BackendTime tournamentEndTime() const override { return timeSettings.getEndTime(record()->startTime); }

    int getMainPlayerScore() const override { return record()->score(); }
    TournamentPlayers getTournamentPlayers() override;
    int getPlace(); // It is 0 without a leaderboard. Asks getTournamentPlayers().
    std::optional<TransactionBenefit> getCurrentPlayerGift() override;

    void initOnGameStart(Ref<MergeGameRunner> runner) override;
    Ref<MergeGameRunner> gameRunner() const override { return openRunner; }
    Task<> loadExistMatchMaking();
    Task<> reloadMatchMaking() override;
    // Ends when the load that the world's opening has begun is over, whether it has succeeded or not.
    Task<> whenOpeningLoadEnds() const { return openingLoad ? openingLoad : finishedTask(); }

    Task<bool> startNewTournamentIfCan() override;
    Task<> forceStartNewTournament(EventStartTime startTime); // For developers. It drops the running tournament.
    void giveRewardToPlayer() override;
    void finishTournament() override;

protected:
    virtual Own<ITournament> record() const = 0; // None while no player is logged in.
    virtual Own<ITournament> getNewTournament() const = 0;
    virtual void saveTournament(const Own<ITournament>& tournament) = 0;
    virtual int64_t leaderboardUpdateTime() const = 0; // In milliseconds.
    virtual int opponentsCount() const = 0;
    virtual int minLevel() const = 0;
    virtual std::string backendRequestEndPoint() const = 0;
    virtual RefererCategory refererCategory() const = 0;
    virtual void schedulePushNotifications() = 0;
    virtual void onBeforeFinish() = 0;

private:
    bool isTimeForTournament(); // When it isn't, this plans a notification for the next one.
    void prepareNewTournament() { saveTournament(getNewTournament()); }
    void loadNewMatchMaking(); // Prepares a new record and asks for its opponents, unless the current one has some.
    bool startTournament();
    bool trySignalOnLoaded();
    bool shouldUpdateLeaderboard() const;
    void logPrize(int place) const;

    Ref<MergeGameRunner> openRunner;
    Task<> openingLoad;
    bool isForceStartExecuted = false;
};

}
