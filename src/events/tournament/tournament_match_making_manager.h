#pragma once

#include "events/records/tournament_match.h"
#include "runtime/app/manager.h"
#include "runtime/subjects/subject.h"

#include <map>
#include <optional>

namespace quarrytide {

class ILoadingTaskV2;
struct LoadingRequirement;
struct PlayerShort;

// Finds and keeps the opponents of tournaments. Requests wait in a queue until a load step succeeds for them. The ids
// of a new match are stored in the player record, so the same opponents come back after a restart.
class TournamentMatchMakingManager : public Manager<TournamentMatchMakingManager> {
public:
    static const LoadingRequirement matchMakingLoading;

    Subject<> onMatchesChanged;

    void init() override { }

    void requestNewMatchMaking(const Guid& tournamentId, int neededPlayers, std::string backendRequestEndPoint);
    void requestExistMatchMaking(const Guid& tournamentId, std::string backendRequestEndPoint);
    void cancelRequests(const Guid& tournamentId);
    bool isRequested(const Guid& tournamentId) const; // A request for this tournament waits in the queue.
    // Sends the queued requests, one after the other. A step that is asked for during another one waits for it.
    Task<> loadMatchMakings();
    Task<> reloadMatchMaking(Guid tournamentId, std::string backendRequestEndPoint); // Only for a loaded match.
    Own<ILoadingTaskV2> getLoadTournamentMatchesInBackgroundTask();
    void unloadMatchMaking(const Guid& tournamentId);

    bool isMatchLoaded(const Guid& tournamentId) const;
    std::optional<std::vector<std::string>> getPlayersIds(const Guid& tournamentId) const; // None unless it is loaded.
    Own<PlayerShort> getMatchedPlayer(const std::string& playerId) const; // None for a player who isn't loaded.

private:
    using Opponents = std::vector<Own<PlayerShort>>;

    struct RequestConfig {
        std::string EndPoint;
        std::string tournamentId;
        bool matchWithNew = false;
        int neededMatches = 0;

        bool operator==(const RequestConfig&) const = default;
    };

    void queue(RequestConfig request);
    std::vector<RequestConfig> queuedRequests(bool matchWithNew) const;
    Task<bool> loadKnownMatches(); // Both answer whether they have loaded a match.
    Task<bool> loadNewMatches();
    void keepLoaded(const TournamentMatch& match, const Opponents& opponents);
    bool forgetLoaded(const std::string& tournamentId);
    static void saveTournamentMatch(const TournamentMatch& match);

    std::map<std::string, Own<PlayerShort>> matchedPlayers; // The opponents of all loaded matches, by their ids.
    std::vector<TournamentMatch> loadedMatchMakings;
    std::vector<RequestConfig> requestedMatchMakings;
    bool isLoadingMatchMakings = false;
};

}
