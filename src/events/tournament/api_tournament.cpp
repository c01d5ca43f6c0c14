/*
 * Puts two questions to the backend with one type of request and turns the answer into a list of
 * opponents or none. Both getOpponents() overloads fill in just the fields they need and leave the
 * rest to getResponse(), which waits for the answer. The caller picks the end point.
 */
#include "events/tournament/api_tournament.h"

#include "backend/client/api_v2.h"
#include "engine/core/log.h"
#include "social/records/player_short.h"

namespace quarrytide {

// Stands outside the unnamed namespace because the header declares this type for getResponse().
struct ApiGetTournamentMatchesRequest : JSONSupport {
    std::vector<std::string> playerIds;
    std::vector<std::string> ignoreIds;
    int neededPlayers = 0;
    bool matchWithNew = false;

    void fields(Fields& f) override
    {
        f("playerIds", playerIds);
        f("ignoreIds", ignoreIds);
        f("neededPlayers", neededPlayers);
        f("matchWithNew", matchWithNew);
    }
};

namespace {
struct ApiGetTournamentMatchesResponse : JSONSupport {
    ApiTournament::Opponents opponentsList;

    void fields(Fields& f) override { f("opponentsList", opponentsList); }
};
}

auto ApiTournament::getOpponents(std::vector<std::string> friendsIds, int neededPlayers, std::string endPoint)
    -> Task<std::optional<Opponents>>
{
    ApiGetTournamentMatchesRequest request;
    request.matchWithNew = true;
    request.neededPlayers = neededPlayers;
    request.ignoreIds = std::move(friendsIds);
    return getResponse(std::move(request), std::move(endPoint));
}

auto ApiTournament::getOpponents(std::vector<std::string> playerIds, std::string endPoint)
    -> Task<std::optional<Opponents>>
{
    ApiGetTournamentMatchesRequest request;
    request.playerIds = std::move(playerIds);
    return getResponse(std::move(request), std::move(endPoint));
}

// The request and the end point are taken by value, so the coroutine still owns them while it
// waits.
auto ApiTournament::getResponse(ApiGetTournamentMatchesRequest request, std::string endPoint)
    -> Task<std::optional<Opponents>>
{
    const auto response = co_await ApiV2::Instance().makeRequest<ApiGetTournamentMatchesResponse>(endPoint, request);
    const std::string count = response->data ? std::to_string(response->data->opponentsList.size()) : "";
    logInfo("[ApiTournament] Response from backend. Players count: " + count);
    // An empty list in a successful answer is still a list; none means a failure or an answer
    // without data.
    if (!response->success || !response->data) co_return std::nullopt;
    co_return response->data->opponentsList;
}

}
