/*
 * Speaks the game's side of the protocol to a backend on this machine. Requests are built as JSON
 * text, enciphered in post and sent by postBody, which also deciphers the answer into a Reply.
 * What a log-in or a reset brings back stays in the Phone and shapes its next requests. The rest
 * keeps the fixture's backend and its restarts, writes parcels and compares JSON for IsJson.
 */
#include "phone.h"
#include "backend/protocol/message_codec.h"
#include "data/storage/crypto.h"
#include "engine/core/guid.h"
#include "engine/core/random.h"
#include "kit/patient_client.h"

namespace quarrytide {

Phone::Phone(std::string user, int port, ProtocolSettings secrets)
    : user(std::move(user))
    , port(port)
    , secrets(std::move(secrets))
{
}

std::string Phone::Reply::refusal() const
{
    const JSONObject error = json ? json.getObject("error") : nullptr;
    return error ? error.getString("message").value_or("") : "";
}

Phone::Reply Phone::post(const std::string& route, const std::string& entity)
{
    const std::string requestId = newGuid().toString();
    const std::string password = MessageCodec::getEncodeKey(requestId, secrets.encryptionKey);
    // The entity is pasted in unparsed, so a test can send broken JSON on purpose. The password
    // depends on the request id, which postBody must send along.
    const std::string text = entity.empty() ? "{}" : "{\"data\":" + entity + "}";
    return postBody(route, *MessageCodec::encode(text, password), requestId);
}

Phone::Reply Phone::postBody(const std::string& route, const std::string& body, const std::string& requestId)
{
    PatientClient client("127.0.0.1", port);
    httplib::Headers headers{{"RequestId", requestId}};
    if (!token.empty()) headers.emplace("Authorization", "Bearer " + token);
    const auto result = client.Post(route, headers, body, "text/json");
    Reply reply;
    // Without an answer the status stays 0 and json stays null, so success() is false.
    if (!result) return reply;
    reply.status = result->status;
    reply.body = result->body;
    const auto text = reply.body.empty()
        ? std::nullopt
        : MessageCodec::decode(reply.body, MessageCodec::getEncodeKey(requestId, secrets.encryptionKey));
    reply.json = text ? JSONObject(*text) : nullptr;
    return reply;
}

std::string Phone::pendingActions(const std::string& parcels)
{
    return "{\"pendingActions\":[" + parcels + "]}";
}

Phone::Reply Phone::logIn(const std::string& parcels, const std::string& version)
{
    const Reply reply = post("/api/authenticate/",
        "{\"pendingActions\":[" + parcels + "],\"authenticationInformation\":{\"providers\":[" + device()
            + "],\"platform\":\"Linux\",\"version\":\"" + version + "\"},\"givenUp\":\"" + givenUp + "\"}");
    // A refused log-in leaves the old token and givenUp in place, so it can be tried again.
    if (!reply.success()) return reply;
    token = reply.data().getString("accessToken").value_or("");
    // Sent until a log-in succeeds; a test that repeats such a log-in has to set it again.
    givenUp.clear();
    return reply;
}

Phone::Reply Phone::resetProgress()
{
    const Reply reply = post("/api/reset-progress/", R"({"namesProgressAtLogIn":true})");
    if (reply.success()) givenUp = reply.data().getString("givenUp").value_or("");
    return reply;
}

std::string Phone::credential(const std::string& provider, const std::string& name) const
{
    return "{\"id\":\"" + provider + "\",\"user\":\"" + name + "\",\"token\":\""
        + Crypto::hash64(name + secrets.deviceSalt) + "\",\"data\":{}}";
}

std::string parcel(
    const std::string& type, const std::string& data, const std::string& version, std::string id, int64_t time)
{
    if (id.empty()) id = newGuid().toString();
    return "{\"actionType\":\"" + type + "\",\"time\":" + std::to_string(time) + ",\"apiVersion\":\"" + version
        + "\",\"id\":\"" + id + "\",\"data\":" + data + "}";
}

StandInTest::StandInTest()
{
    standIn.emplace(options());
}

StandIn::Options StandInTest::options() const
{
    StandIn::Options options;
    options.dataFolder = folder;
    options.controlPort = 0;
    // The shared pointer is copied into the lambda, so a test moves the backend's clock by
    // changing *now, also after a restart.
    options.now = [now = now] { return now->load(); };
    return options;
}

void StandInTest::restart()
{
    // The folder and the clock stay, but the port may change, so a Phone made earlier needs the
    // new one.
    standIn.reset();
    standIn.emplace(options());
}

JSONObject json(const std::string& text)
{
    return JSONType::parse(text).toObject();
}

bool isLike(const JSONType& expected, const JSONType& actual)
{
    // The actual text is parsed as a Guid, and a missing one counts as empty text.
    if (expected.getString() == "<new>") return !Guid::parse(actual.getString().value_or("")).isEmpty();
    if (expected.isArray() && actual.isArray()) return std::ranges::equal(expected.toArray(), actual.toArray(), isLike);
    if (expected.isObject() && actual.isObject())
        return std::ranges::equal(expected.toObject().root(), actual.toObject().root(),
            [](const auto& a, const auto& b) { return a.first == b.first && isLike(a.second, b.second); });
    return expected.ToString() == actual.ToString();
}

}
