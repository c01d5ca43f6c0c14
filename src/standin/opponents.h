#pragma once

#include "standin/visit.h"

namespace quarrytide {

// Another player as lists show him: a real one of this backend, an invented one, or a nameless one for an id that is
// gone, since the game counts on getting back everyone it has met.
JSONObject shortPlayer(Visit& visit, const std::string& id);

// Invented players in random order, none of those left out.
std::vector<std::string> drawPlayers(const StandInSettings& settings, size_t count, std::vector<std::string> leaveOut);

}
