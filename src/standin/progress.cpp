#include "standin/json_tree.h"
#include "standin/visit.h"

namespace quarrytide {

JSONObject updateMe(Visit& visit, const JSONObject& request)
{
    if (visit.awaitsNewBeginning()) throw NotLoggedIn();
    visit.store.noteThatGameKnows(visit.player.id); // It has the answer to its log-in.
    visit.apply(request.getArray("pendingActions"), visit.player.resetAt);
    JSONObject answer;
    answer.set("player", visit.player.record);
    return answer;
}

// The player begins again under the same ids. What was bought for a time goes on.
JSONObject resetProgress(Visit& visit, const JSONObject&)
{
    JSONObject old = visit.player.record;
    const JSONObject fresh =
        newRecord(visit.player.id, textOr(old, "displayId", ""), old.getLong("created"), visit.settings.newPlayer);
    if (JSONArray subscriptions = objectAt(old, "coreData").getArray("subscriptions"))
        objectAt(fresh, "coreData").set("subscriptions", subscriptions);
    visit.player.record = fresh;
    visit.player.setResetTime(visit.now);
    visit.store.forgetStates(visit.player.id);
    visit.store.copySoon();
    return {};
}

}
