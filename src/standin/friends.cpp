/*
 * Answers the routes for friends and for the requests between players, on behalf of visit.player.
 * A request is stored under its recipient, who later closes it, or turns it into a friendship when
 * its type allows that. The handlers change the store directly and commit nothing themselves:
 * LocalBackend::carryOut() commits once they return, so an exception thrown halfway leaves none of
 * their changes.
 */
#include "standin/identity.h"
#include "standin/json_tree.h"
#include "standin/opponents.h"
#include "standin/visit.h"

#include <algorithm>

namespace quarrytide {

static constexpr size_t strangers = 20;
static const char* const friendRequest = "friend-request";

// There is no social network behind this backend, so friends are those made in the game.
JSONObject getFriends(Visit& visit, const JSONObject&)
{
    JSONObject answer;
    JSONObject lists = objectAt(answer, "friendsList");
    listAt(lists, "social");
    // These are handles into the answer's own tree, so adding to them fills the answer.
    JSONArray friends = listAt(lists, "game"), random = listAt(lists, "random");
    const std::vector<std::string> ids = visit.store.friends(visit.player.id);
    for (const std::string& id : ids) friends.Add(shortPlayer(visit, id));
    for (const std::string& id : drawPlayers(visit.settings, strangers, ids)) random.Add(shortPlayer(visit, id));
    return answer;
}

JSONObject getRequests(Visit& visit, const JSONObject&)
{
    JSONObject answer;
    JSONArray all = listAt(answer, "requests");
    for (const FriendRequest& request : visit.store.requests(visit.player.id)) {
        JSONObject incoming;
        incoming.set("requestId", request.id);
        incoming.set("fromId", request.from);
        incoming.set("requestDate", request.date);
        incoming.set("profile", shortPlayer(visit, request.from).getObject("profile"));
        incoming.set("requestType", request.type);
        all.Add(incoming);
    }
    return answer;
}

// The game closes requests of other types and asks again at once, so none of them is ever kept.
JSONObject sendRequests(Visit& visit, const JSONObject& request)
{
    for (const JSONType& element : listIn(request, "requests")) {
        const std::string recipient = textIn(element.toObject(), "recipientId");
        const std::string type = textIn(element.toObject(), "requestType");
        const bool isKnown = type == friendRequest || type == "ask-energy" || type == "send-energy";
        // An unknown type, a request to oneself or a recipient who isn't stored is passed over
        // silently, and the rest of the list still counts.
        if (isKnown && recipient != visit.player.id && visit.store.player(recipient))
            visit.store.addRequest(recipient, {newId(), visit.player.id, type, visit.now});
    }
    return {};
}

JSONObject confirmFriendRequest(Visit& visit, const JSONObject& request)
{
    const std::string id = textIn(request, "requestId");
    // Only the requests made to this player are searched, so the id of somebody else's is refused
    // like an unknown one.
    const auto requests = visit.store.requests(visit.player.id);
    const auto asked = std::ranges::find(requests, id, &FriendRequest::id);
    if (asked == requests.end() || asked->type != friendRequest) throw Refusal("No such friend request");
    const auto most = static_cast<size_t>(visit.settings.mostFriends);
    // A friendship counts on both sides, so one full list is enough to prevent it: with
    // mostFriends at 50, a player with 49 can still gain one and a player with 50 can't. The
    // request then stays open and can be confirmed later.
    const bool tooMany =
        visit.store.friends(visit.player.id).size() >= most || visit.store.friends(asked->from).size() >= most;
    if (!tooMany) {
        visit.store.addFriends(visit.player.id, asked->from);
        visit.store.closeRequest(visit.player.id, id);
    }
    JSONObject answer;
    answer.set("friendAdded", !tooMany);
    answer.set("tooManyFriends", tooMany);
    return answer;
}

JSONObject confirmRequests(Visit& visit, const JSONObject& request)
{
    // listIn() would refuse these ids, since they are texts and not objects. A missing list closes
    // nothing.
    if (JSONArray ids = request.getArray("requestIds"))
        for (const JSONType& id : ids) visit.closeRequest(id.getString().value_or(""));
    return {};
}

JSONObject deleteFriend(Visit& visit, const JSONObject& request)
{
    visit.store.removeFriends(visit.player.id, textIn(request, "friendId"));
    return {};
}

void Visit::closeRequest(const std::string& request)
{
    store.closeRequest(player.id, request);
}

}
