/*
 * Sends requests to other players and reads those that wait for this one. Asking for or sending an
 * object puts a type and an object id into a small JSON text, which encodePayload() enciphers and
 * marks with a prefix. On the receiving side getPendingRequests() lists everything, and
 * readObjectRequest() undoes the encoding and passes over requests that don't carry such a
 * payload. Reading doesn't remove a request; that takes deleteRequests().
 */
#include "social/network/facebook_requests.h"

#include "data/json/game_settings.h"
#include "data/storage/crypto.h"
#include "engine/device/social_network.h"
#include "social/network/graph_list.h"

namespace quarrytide {

namespace {
constexpr int mostRecipients = 50;
// Written in front of the enciphered text and checked before deciphering, so both directions must
// agree on it.
constexpr std::string_view payloadMark = "PL:";

SocialRequests::Ids prepareIds(SocialRequests::Ids ids)
{
    // Of 60 ids the first 50 stay and the last 10 are dropped without a notice to the caller.
    if (ids.size() > mostRecipients) ids.resize(mostRecipients);
    return ids;
}

Task<bool> sendAppRequest(std::string message, SocialRequests::Ids ids, std::string data)
{
    return SocialNetwork::current().sendRequest({.message = std::move(message),
        .data = std::move(data),
        .recipients = prepareIds(std::move(ids)),
        .mostRecipients = mostRecipients});
}

std::string getApplicationKey()
{
    // Sender and receiver each derive the key, so it must rest on values that are the same for
    // both: the application id and the salt from the settings.
    return Crypto::hash64(SocialNetwork::current().applicationId() + GameSettings::text("social", "requestSalt"));
}

std::optional<SocialRequests::Request> readFBRequest(const JSONObject& entry)
{
    const JSONObject from = entry.getObject("from");
    // An entry without a sender is dropped from the list.
    if (!from) return {};
    SocialFriend sender{.id = from.getString("id").value_or(""), .name = from.getString("name").value_or("")};
    // Only the id and the full name are read from the entry, so the first name is derived and the
    // photo's address is built from the id.
    sender.firstName = sender.firstNameFromName();
    sender.photo =
        GameSettings::text("social", "graphUrl") + '/' + sender.id + "/picture?type=large&width=150&height=150";
    return SocialRequests::Request{entry.getString("id").value_or(""), sender, entry.getString("data").value_or("")};
}

std::optional<SocialRequests::ObjectRequest> parseDecodedData(
    const SocialRequests::Request& request, const std::string& decoded)
{
    using enum SocialRequests::RequestMode;
    const JSONObject payload(decoded);
    const auto type = payload.getString("type"), object = payload.getString("object");
    // A missing type differs from both words and is refused like an unknown one;
    // {"type":"gift","object":"x"} gives none.
    if (!object || (type != "ask" && type != "send")) return {};
    return SocialRequests::ObjectRequest{request, *object, type == "send" ? Send : Ask};
}
}

// ---- Sending ------------------------------------------------------------------------------------------------------

Task<bool> FacebookRequests::sendTurnRequest(std::string message, Ids ids)
{
    // A turn request carries no data, so readObjectRequest() gives none for it.
    return SocialNetwork::current().sendRequest(
        {.message = std::move(message), .recipients = prepareIds(std::move(ids)), .isTurn = true});
}

Task<bool> FacebookRequests::askForObject(std::string message, Ids ids, std::string objectId)
{
    return sendAppRequest(std::move(message), std::move(ids), encodePayload("ask", objectId));
}

Task<bool> FacebookRequests::sendObject(std::string message, Ids ids, std::string objectId)
{
    return sendAppRequest(std::move(message), std::move(ids), encodePayload("send", objectId));
}

Task<bool> FacebookRequests::inviteFriends(std::string message, Ids ids)
{
    // The data stays empty, so an invitation shows up in getPendingRequests() but not among the
    // requests with a payload.
    return sendAppRequest(std::move(message), std::move(ids), {});
}

std::string FacebookRequests::encodePayload(const std::string& type, const std::string& objectId)
{
    JSONObject payload;
    payload.set("type", type);
    payload.set("object", objectId);
    return std::string(payloadMark) + Crypto::encode(payload.ToString(), getApplicationKey());
}

// ---- Receiving ----------------------------------------------------------------------------------------------------

std::optional<SocialRequests::ObjectRequest> FacebookRequests::readObjectRequest(const Request& request)
{
    // The mark takes three characters and at least three must follow: "PL:ab" has five and is
    // refused before any deciphering.
    if (request.payload.size() < 6 || !request.payload.starts_with(payloadMark)) return {};
    const auto decoded = Crypto::decode(request.payload.substr(payloadMark.size()), getApplicationKey());
    return decoded ? parseDecodedData(request, *decoded) : std::nullopt;
}

Task<std::vector<SocialRequests::Request>> FacebookRequests::getPendingRequests()
{
    std::vector<Request> requests;
    // Without an account nothing is asked. That and a failed query both give an empty list, which
    // callers can't tell from having no requests.
    if (!SocialNetwork::current().account()) co_return requests;
    if (const auto entries = co_await getGraphList("/me/apprequests", {{"limit", "50"}}))
        for (const JSONObject& entry : *entries)
            if (const auto request = readFBRequest(entry)) requests.push_back(*request);
    co_return requests;
}

Task<std::vector<SocialRequests::ObjectRequest>> FacebookRequests::getPendingRequestsWithPayload()
{
    std::vector<ObjectRequest> readable;
    for (const Request& request : co_await getPendingRequests())
        if (const auto withObject = readObjectRequest(request)) readable.push_back(*withObject);
    co_return readable;
}

Task<bool> FacebookRequests::deleteRequest(Request request)
{
    if (!SocialNetwork::current().account()) co_return false;
    // An empty error text is what counts as deleted.
    co_return (co_await SocialNetwork::current().graph("DELETE", '/' + request.id, {})).error.empty();
}

Task<bool> FacebookRequests::deleteRequests(std::vector<Request> requests)
{
    // A failure doesn't stop the loop, so the remaining requests are still tried. An empty list
    // answers true.
    bool allAreGone = true;
    for (const Request& request : requests)
        if (!co_await deleteRequest(request)) allAreGone = false;
    co_return allAreGone;
}

}
