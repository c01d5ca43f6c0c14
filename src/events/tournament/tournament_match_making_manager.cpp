/*
 * Turns queued requests into loaded matches. A request waits until loadMatchMakings() gets an
 * answer for it: a known match is asked for by the ids in the player record, while a new one is
 * made from the opponents that come back and is then stored through a pending action. Loaded
 * matches and their players stay in two containers, which keepLoaded() and forgetLoaded() change
 * together. A request that fails stays queued for the next load step, and listeners hear of
 * changes through onMatchesChanged.
 */
#include "events/tournament/tournament_match_making_manager.h"

#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "data/loading/loading_task_v2.h"
#include "engine/core/waits.h"
#include "events/records/event_actions.h"
#include "events/tournament/api_tournament.h"
#include "runtime/util/scope_exit.h"
#include "social/friends/friends_manager.h"

#include <algorithm>
#include <iterator>
#include <utility>

namespace quarrytide {

namespace {
std::optional<TournamentMatch> matchOf(const std::string& tournamentId, const std::vector<TournamentMatch>& matches)
{
    const auto found = std::ranges::find(matches, tournamentId, &TournamentMatch::tournamentId);
    return found == matches.end() ? std::nullopt : std::optional(*found);
}

// The answer is a copy, so it stays valid while a caller awaits the backend, even if a log-in
// replaces the player record meanwhile.
std::optional<TournamentMatch> storedMatchOf(const std::string& tournamentId)
{
    const Own<Player>& player = Api::Instance().currentPlayer(); // None while a new log-in is under way.
    return player ? matchOf(tournamentId, player->ongoingEvents->tournamentMatches) : std::nullopt;
}

TournamentMatch newMatchOf(const std::string& tournamentId, const ApiTournament::Opponents& opponents)
{
    TournamentMatch match;
    match.tournamentId = tournamentId;
    match.matchId = newGuid();
    for (const Own<PlayerShort>& opponent : opponents) match.playerIds.push_back(opponent->fullId);
    return match;
}
}

const LoadingRequirement TournamentMatchMakingManager::matchMakingLoading{"MatchMakingLoading"};

// ---- Requests -----------------------------------------------------------------------------------------------------

void TournamentMatchMakingManager::requestNewMatchMaking(
    const Guid& tournamentId, int neededPlayers, std::string backendRequestEndPoint)
{
    queue({std::move(backendRequestEndPoint), tournamentId.toString(), true, neededPlayers});
}

void TournamentMatchMakingManager::requestExistMatchMaking(const Guid& tournamentId, std::string backendRequestEndPoint)
{
    queue({std::move(backendRequestEndPoint), tournamentId.toString()});
}

void TournamentMatchMakingManager::cancelRequests(const Guid& tournamentId)
{
    std::erase_if(requestedMatchMakings,
        [id = tournamentId.toString()](const RequestConfig& request) { return request.tournamentId == id; });
}

bool TournamentMatchMakingManager::isRequested(const Guid& tournamentId) const
{
    return std::ranges::count(requestedMatchMakings, tournamentId.toString(), &RequestConfig::tournamentId) > 0;
}

// Without a connection each copy of a request would wait for its own time-out.
void TournamentMatchMakingManager::queue(RequestConfig request)
{
    // All four fields must agree for a duplicate, so a request for a new match and one for the
    // known match of the same tournament can wait side by side.
    if (std::ranges::count(requestedMatchMakings, request) == 0) requestedMatchMakings.push_back(std::move(request));
}

auto TournamentMatchMakingManager::queuedRequests(bool matchWithNew) const -> std::vector<RequestConfig>
{
    // A copy, because the load steps suspend while they loop over it, and the queue can change in
    // that time.
    std::vector<RequestConfig> requests;
    std::ranges::copy_if(requestedMatchMakings, std::back_inserter(requests),
        [=](const RequestConfig& request) { return request.matchWithNew == matchWithNew; });
    return requests;
}

// ---- Loading ------------------------------------------------------------------------------------------------------

Task<> TournamentMatchMakingManager::loadMatchMakings()
{
    while (isLoadingMatchMakings) co_await nextFrame();
    // Nothing suspends between the end of the wait and this line, so of several waiting callers
    // just one goes on and the rest wait again. The flag falls on every way out, an exception
    // included.
    isLoadingMatchMakings = true;
    const ScopeExit done([this] { isLoadingMatchMakings = false; });

    // Both results are stored first, because a direct || of the two calls would skip the new
    // matches once a known one has loaded. One signal then covers both steps.
    const bool loadedKnown = co_await loadKnownMatches();
    const bool loadedNew = co_await loadNewMatches();
    if (loadedKnown || loadedNew) onMatchesChanged.emit();
}

Task<bool> TournamentMatchMakingManager::loadKnownMatches()
{
    bool loadedAny = false;
    for (const RequestConfig& request : queuedRequests(false)) {
        const auto match = storedMatchOf(request.tournamentId);
        // Without a stored match there are no ids to ask for, so the request stays in the queue.
        if (!match) continue;
        const auto opponents = co_await ApiTournament::Instance().getOpponents(match->playerIds, request.EndPoint);
        if (!opponents) continue;

        // The old copy has to go before keepLoaded(), whose emplace() wouldn't replace a player
        // who is already in the map.
        std::erase(requestedMatchMakings, request);
        forgetLoaded(match->tournamentId); // The scores that an earlier scene has loaded are out of date.
        keepLoaded(*match, *opponents);
        loadedAny = true;
    }
    co_return loadedAny;
}

Task<bool> TournamentMatchMakingManager::loadNewMatches()
{
    const std::vector<RequestConfig> requests = queuedRequests(true);
    // The friends are read once for all requests, and not at all when none asks for a new match.
    if (requests.empty()) co_return false;
    const std::vector<std::string> friendIds = co_await FriendsManager::readFriendsFromStorage();

    bool loadedAny = false;
    for (const RequestConfig& request : requests) {
        const auto opponents =
            co_await ApiTournament::Instance().getOpponents(friendIds, request.neededMatches, request.EndPoint);
        // A match is taken whole or not at all: with 24 needed, an answer of 23 leaves the request
        // queued. cmp_not_equal() compares the unsigned size with the int by value, without a sign
        // conversion.
        if (!opponents || std::cmp_not_equal(opponents->size(), request.neededMatches)) continue;
        if (!Api::Instance().currentPlayer()) continue; // A new log-in has begun, so the match can't be stored.

        std::erase(requestedMatchMakings, request);
        const TournamentMatch match = newMatchOf(request.tournamentId, *opponents);
        keepLoaded(match, *opponents);
        saveTournamentMatch(match);
        loadedAny = true;
    }
    co_return loadedAny;
}

// An opponent whom another match lists already keeps the earlier record.
void TournamentMatchMakingManager::keepLoaded(const TournamentMatch& match, const Opponents& opponents)
{
    loadedMatchMakings.push_back(match);
    for (const Own<PlayerShort>& opponent : opponents) matchedPlayers.emplace(opponent->fullId, opponent);
}

void TournamentMatchMakingManager::saveTournamentMatch(const TournamentMatch& match)
{
    ApiPendingActions::addAction(make<UpdateTournamentMatchAction>(match));
}

// The old match stays loaded until new records have arrived, because loadKnownMatches() forgets it
// just before it keeps the new one. The load step sends the other queued requests as well.
Task<> TournamentMatchMakingManager::reloadMatchMaking(Guid tournamentId, std::string backendRequestEndPoint)
{
    if (!isMatchLoaded(tournamentId)) co_return;
    requestExistMatchMaking(tournamentId, std::move(backendRequestEndPoint));
    co_await loadMatchMakings();
}

Own<ILoadingTaskV2> TournamentMatchMakingManager::getLoadTournamentMatchesInBackgroundTask()
{
    return LoadingTaskV2::forkTask(LoadingTaskV2::create("WaitMatchRequests",
        {
            LoadingTaskV2::waitFor(matchMakingLoading),
            LoadingTaskV2::create("LoadTournamentMatches", [self = Ref(this)] { return self->loadMatchMakings(); }),
        }));
}

// ---- Loaded matches -----------------------------------------------------------------------------------------------

void TournamentMatchMakingManager::unloadMatchMaking(const Guid& tournamentId)
{
    // The signal is sent here and not in forgetLoaded(), so that a reload doesn't announce the
    // short gap between the old records and the new.
    if (forgetLoaded(tournamentId.toString())) onMatchesChanged.emit();
}

bool TournamentMatchMakingManager::forgetLoaded(const std::string& tournamentId)
{
    const auto match = std::ranges::find(loadedMatchMakings, tournamentId, &TournamentMatch::tournamentId);
    if (match == loadedMatchMakings.end()) return false;
    // The players go first, because their ids are read from the match that is erased next.
    for (const std::string& playerId : match->playerIds) matchedPlayers.erase(playerId);
    loadedMatchMakings.erase(match);
    return true;
}

bool TournamentMatchMakingManager::isMatchLoaded(const Guid& tournamentId) const
{
    return std::ranges::count(loadedMatchMakings, tournamentId.toString(), &TournamentMatch::tournamentId) > 0;
}

std::optional<std::vector<std::string>> TournamentMatchMakingManager::getPlayersIds(const Guid& tournamentId) const
{
    const auto match = matchOf(tournamentId.toString(), loadedMatchMakings);
    return match ? std::optional(match->playerIds) : std::nullopt;
}

Own<PlayerShort> TournamentMatchMakingManager::getMatchedPlayer(const std::string& playerId) const
{
    const auto found = matchedPlayers.find(playerId);
    return found == matchedPlayers.end() ? nullptr : found->second;
}

}
