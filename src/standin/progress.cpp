#include "engine/core/log.h"
#include "standin/json_tree.h"
#include "standin/visit.h"

namespace quarrytide {

JSONObject updateMe(Visit& visit, const JSONObject& request)
{
    visit.store.noteThatGameKnows(visit.player.id); // It has the answer to its log-in.
    visit.apply(request.getArray("pendingActions"), visit.player.resetAt);
    JSONObject answer;
    answer.set("player", visit.player.record);
    return answer;
}

// The progress ends with the log-in that names it. So a player whose game has given up waiting for this answer, and
// went on, loses nothing, however late the request or the answer arrives. Who doesn't know of that begins anew at once.
JSONObject resetProgress(Visit& visit, const JSONObject& request)
{
    if (!request.getBool("namesProgressAtLogIn")) {
        beginAnew(visit);
        return {};
    }
    JSONObject answer;
    answer.set("givenUp", visit.player.nameOfProgress());
    return answer;
}

void beginAnew(Visit& visit)
{
    JSONObject old = visit.player.record;
    const JSONObject fresh =
        newRecord(visit.player.id, textOr(old, "displayId", ""), old.getLong("created"), visit.settings.newPlayer);
    if (JSONArray subscriptions = objectAt(old, "coreData").getArray("subscriptions"))
        objectAt(fresh, "coreData").set("subscriptions", subscriptions);
    visit.player.record = fresh;
    visit.player.setResetTime(visit.now);
    visit.store.forgetStates(visit.player.id);
    visit.store.copyAtOnce();
    visit.log.note("began anew", {{"player", masked(visit.player.id)}});
}

}
