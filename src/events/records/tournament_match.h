#pragma once

#include "data/json/json_support.h"

namespace quarrytide {

// The opponents of one tournament, in the order in which the backend chose them.
struct TournamentMatch : JSONSupport {
    std::string tournamentId;
    Guid matchId;
    std::vector<std::string> playerIds;

    void fields(Fields& f) override
    {
        f("tournamentId", tournamentId);
        f("matchId", matchId);
        f("playerIds", playerIds);
    }
};

}
