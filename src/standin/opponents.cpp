#include "standin/opponents.h"

#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "standin/json_tree.h"

#include <algorithm>
#include <cmath>
#include <random>
#include <zlib.h>

namespace quarrytide {

static constexpr int64_t tournamentLength = 48 * 3'600'000;

JSONObject shortPlayer(Visit& visit, const std::string& id)
{
    JSONObject found;
    found.set("fullId", id);
    JSONObject profile = objectAt(found, "profile");
    profile.set("avatar", 1);
    found.set("updated", visit.now - 86'400'000);
    found.set("weekendTournamentScore", 0);
    if (JSONObject invented = findBy(visit.settings.players, "fullId", id)) {
        profile.set("nickname", textOr(invented, "nickname", ""));
        profile.set("avatar", invented.getInt("avatar"));
    } else if (const auto real = visit.store.player(id)) {
        found.set("profile", objectAt(real->record, "profile"));
        found.set("updated", real->updated);
        found.set(
            "weekendTournamentScore", objectAt(real->record, "ongoingEvents.weekendTournament").getInt("mergePoints"));
    }
    return found;
}

std::vector<std::string> drawPlayers(const StandInSettings& settings, size_t count, std::vector<std::string> leaveOut)
{
    std::vector<std::string> ids;
    for (const JSONType& player : settings.players) {
        const std::string id = textIn(player.toObject(), "fullId");
        if (std::ranges::find(leaveOut, id) == leaveOut.end()) ids.push_back(id);
    }
    std::ranges::shuffle(ids, std::mt19937_64(std::hash<Guid>()(newGuid()))); // Tests can fix ids, and so this draw.
    ids.resize(std::min(ids.size(), count));
    return ids;
}

// An opponent's luck, from 0 to 1. It comes from the two ids alone, so it stays the same for the whole tournament, and
// he has another one in the next.
static double luckOf(const std::string& opponent, const std::string& tournament)
{
    const std::string ids = tournament + opponent;
    const auto sum = crc32_z(0, reinterpret_cast<const Bytef*>(ids.data()), ids.size());
    return RandomSequence(static_cast<uint32_t>(sum)).zeroToOne();
}

// The pace at which an opponent merges, by his luck and his place in the list; the last few are weak. It follows the
// rule by which the game itself makes up scores when it is told to ignore ours, but there all have the same luck.
static int finalScore(const JSONObject& remoteConfig, int place, int count, double luck)
{
    JSONObject section = findBy(listAt(remoteConfig, "entries"), "key", "weekendTournament");
    const auto value = [&](const char* key) {
        JSONObject line = section ? findBy(listAt(section, "configLines"), "key", key) : nullptr;
        const double number = line ? line.getInt("intValue") : 0;
        return line && line.getInt("dataType") == 3 ? number / 1000 : number;
    };
    const int weak = place - (count - static_cast<int>(value("badOpponentsCount")));
    const double minutes = weak > 0
        ? value("baseMinutesPerTaskBadPlayers") + value("minutesPerTaskOffsetBadPlayers") * (weak - 1)
        : value("baseMinutesPerTask");
    const double factor = std::lerp(value("randValueLowerBound"), value("randValueUpperBound"), luck);
    const double pace = minutes * (value("positionOffsetMultiplier") * (place - 1) + 1) * factor;
    return pace > 0 ? roundToInt(tournamentLength / 60'000.0 / pace) : 0;
}

// The player's tournament against these opponents. It is empty until the game has reported its start: the record may
// still hold last weekend's.
static JSONObject tournamentAgainst(const std::vector<std::string>& opponents, Visit& visit)
{
    const JSONObject events = objectAt(visit.player.record, "ongoingEvents");
    const JSONObject tournament = events.getObject("weekendTournament");
    if (!tournament) return JSONObject();
    const JSONObject match = findBy(listAt(events, "tournamentMatches"), "tournamentId", textOr(tournament, "id", ""));
    const bool isTheirs = match && JsonExtensions::readArrayString(match, "playerIds") == opponents;
    return isTheirs ? tournament : JSONObject();
}

// How far the opponents have come, from 0 to 1. The extra hour moves the start, but is only sold when they are done.
static double progressOf(const JSONObject& tournament, int64_t now)
{
    const int64_t start = tournament.getLong("startTime");
    if (start <= 0) return 0;
    if (tournament.getBool("isAdditionalTimeAdded")) return 1;
    return std::clamp(static_cast<double>(now - start) / tournamentLength, 0.0, 1.0);
}

// A new match draws its opponents; a known one gets the same ones back for ever, in the same order.
JSONObject getOpponents(Visit& visit, const JSONObject& request)
{
    std::vector<std::string> ids;
    if (request.getBool("matchWithNew")) {
        const auto needed = static_cast<size_t>(std::max(0, request.getInt("neededPlayers")));
        ids = drawPlayers(visit.settings, needed, JsonExtensions::readArrayString(request, "ignoreIds"));
    } else {
        ids = JsonExtensions::readArrayString(request, "playerIds");
    }
    const JSONObject tournament = tournamentAgainst(ids, visit);
    const double progress = progressOf(tournament, visit.now);
    JSONObject answer;
    JSONArray opponents = listAt(answer, "opponentsList");
    int place = 0;
    for (const std::string& id : ids) {
        JSONObject opponent = shortPlayer(visit, id);
        const double luck = luckOf(id, textOr(tournament, "id", ""));
        const int score = finalScore(visit.settings.remoteConfig, ++place, static_cast<int>(ids.size()), luck);
        if (findBy(visit.settings.players, "fullId", id))
            opponent.set("weekendTournamentScore", roundToInt(score * progress));
        opponents.Add(opponent);
    }
    return answer;
}

}
