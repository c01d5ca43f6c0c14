#pragma once

#include "runtime/app/manager.h"

#include <optional>
#include <string>
#include <vector>

namespace quarrytide {

struct ApiGetTournamentMatchesRequest;
struct PlayerShort;

// Asks the backend for the opponents of a tournament. A failure comes back as none.
class ApiTournament : public Singleton<ApiTournament> {
public:
    using Opponents = std::vector<Own<PlayerShort>>;

    // Has the backend choose new opponents, among whom are no friends.
    Task<std::optional<Opponents>> getOpponents(
        std::vector<std::string> friendsIds, int neededPlayers, std::string endPoint);
    // Fetches known opponents with their present scores.
    Task<std::optional<Opponents>> getOpponents(std::vector<std::string> playerIds, std::string endPoint);

private:
    Task<std::optional<Opponents>> getResponse(ApiGetTournamentMatchesRequest request, std::string endPoint);
};

}
